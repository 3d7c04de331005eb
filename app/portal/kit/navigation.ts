/** "allow" loads the address in the web view, "external" hands it to the system, "blocked" does neither. */
export type PortalNavigation = 'allow' | 'external' | 'blocked';

const EXTERNAL_SCHEME = /^(https?|mailto|tel):/i;

const pagePartOf = (url: string) => url.split(/[#?]/, 1)[0];

/** Whether `url` is the portal page, whatever its query and fragment. */
export function isPortalPageUrl(url: string, pageUrl: string): boolean {
  const [part, page] = [pagePartOf(url), pagePartOf(pageUrl)];
  return part === page || part === `${page}/`;
}

/** Sub-frames and the redirects of the first load pass unchecked; after that the view stays on its page. */
export function classifyPortalNavigation(
  url: string,
  isTopFrame: boolean,
  hasFirstLoadEnded: boolean,
  pageUrl: string,
): PortalNavigation {
  if (!isTopFrame || !hasFirstLoadEnded) return 'allow';
  if (url === '' || url.startsWith('about:') || url.startsWith('data:')) return 'allow';
  if (isPortalPageUrl(url, pageUrl)) return 'allow';
  return EXTERNAL_SCHEME.test(url) ? 'external' : 'blocked';
}

/** A request for a new window never loads in the view, but may open outside the app. */
export const canOpenExternally = (url: string): boolean => EXTERNAL_SCHEME.test(url);
