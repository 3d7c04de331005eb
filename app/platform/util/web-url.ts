/** Whether a URL is http or https. Check a third party's URL with this before opening or fetching it. */
export const isWebUrl = (url: string | null | undefined): boolean => /^https?:\/\//i.test(url ?? '');
