/*
 * Sorts each navigation of an extension's web view into one of four outcomes: load it, drop it,
 * open it outside the app or route it inside. Form submissions are dropped first. Clicks, and
 * scripts that move the top frame off its own documents, are then judged by client ID and address.
 */
import { originOf, type WebViewNavigationRequest } from '#app/host/web-view';
import { endpoints } from '#app/platform';
import { isContainerUrl } from './container';

/** The extensions whose links may lead to other sites. */
export const EXTERNAL_LINK_ALLOWED_CLIENT_IDS: ReadonlySet<string> = new Set([
  'a4ex2nrg8bpv0cjy6tmz1kwu5fia3e',
]);

export type ExtensionNavigation =
  { action: 'allow' | 'drop' } | { action: 'openExternally' | 'routeInApp'; url: string };

const WEB_SCHEME = /^https?:\/\//i;
const APP_SCHEME = /^vexora:\/\//i;
const SUBDOMAINS = /^([a-z\d-]+\.)*$/;

function isServiceLink(url: string): boolean {
  if (!WEB_SCHEME.test(url)) return APP_SCHEME.test(url);
  const { cookieDomain, site } = endpoints();
  const domain = cookieDomain?.slice(1) ?? originOf(site).replace(WEB_SCHEME, '');
  const host = originOf(url).replace(WEB_SCHEME, '');
  // With `.example.com` as cookie domain, `a.example.com` leaves the prefix `a.` and passes, while
  // `notexample.com` leaves `not`, which has no closing dot, and fails.
  return host.endsWith(domain) && SUBDOMAINS.test(host.slice(0, -domain.length));
}

const isOwnDocument = (url: string) =>
  url === '' || url === 'about:blank' || url.startsWith('data:') || isContainerUrl(url);

/** Whether a navigation loads in the web view, goes to the phone, or is dropped. */
export function decideExtensionNavigation({
  request: { url, navigationType, isTopFrame },
  clientID,
}: {
  request: WebViewNavigationRequest;
  clientID: string;
}): ExtensionNavigation {
  if (navigationType === 'formsubmit') return { action: 'drop' };
  // `isTopFrame` must be exactly true, so a script's navigation with an unknown frame is allowed.
  const leavesByScript = navigationType === 'other' && isTopFrame === true && !isOwnDocument(url);
  if (navigationType !== 'click' && !leavesByScript) return { action: 'allow' };
  if (EXTERNAL_LINK_ALLOWED_CLIENT_IDS.has(clientID) && WEB_SCHEME.test(url)) {
    return { action: 'openExternally', url };
  }
  return isServiceLink(url) ? { action: 'routeInApp', url } : { action: 'drop' };
}
