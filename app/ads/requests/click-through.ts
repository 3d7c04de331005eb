import { links, noop } from '#app/platform';

/** Ads are untrusted: they may link to pages and phone numbers, never to scripts, files or other apps. */
export const isOpenableClickThroughUrl = (url: string | null | undefined): url is string =>
  /^(https?:\/\/|tel:)/i.test(url ?? '');

/** Opens what an ad links to, outside the app. Returns false for a URL that ads may not open. */
export function openAdLink(
  url: string | null | undefined,
  onRefused: (error: unknown) => void = noop,
): boolean {
  if (!isOpenableClickThroughUrl(url)) return false;
  links().openURL(url).catch(onRefused);
  return true;
}
