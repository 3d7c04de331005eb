import { URL } from 'whatwg-url-minimum';
import { openServiceLink } from '#app/chat-lines';
import { endpoints, links, noop, serviceDomain } from '#app/platform';

const PURCHASE_PATH = /^\/(zibs|subs|products|[^/]+\/subscribe)(\/|$)/;

function isPurchasePage({ hostname, pathname, searchParams }: URL): boolean {
  const domain = serviceDomain();
  // A dot after the host, or an escaped letter in the path, reaches the same page.
  const host = hostname.toLowerCase().replace(/\.$/, '');
  if (host !== domain && !host.endsWith(`.${domain}`)) return false;
  const path = decodeURIComponent(pathname).toLowerCase();
  return (
    Object.values(endpoints().purchaseHosts).includes(host) ||
    PURCHASE_PATH.test(path) ||
    (path.includes('zibs-checkout') && searchParams.has('pluq'))
  );
}

/** Whether a link that a channel wrote may be opened: any web page but the service's own purchase pages. */
export function isAllowedProfilePanelURL(text: string): boolean {
  try {
    const url = new URL(text);
    return (url.protocol === 'http:' || url.protocol === 'https:') && !isPurchasePage(url);
  } catch {
    // The URL doesn't parse, or its path doesn't decode.
    return false;
  }
}

/** Opens an allowed link in its normalised form, so that the system can't read another host into it. */
export function openProfilePanelURL(text: string): void {
  if (!isAllowedProfilePanelURL(text)) return;
  const { href } = new URL(text);
  if (!openServiceLink(href)) links().openURL(href).catch(noop);
}
