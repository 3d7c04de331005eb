import { createPort } from '../port';

/** Where cookies were set: a page's address, and their domain attribute if they have one. Their path is "/". */
export interface CookieScope {
  url: string;
  domain?: string;
}

/** The cookie store of our own pages in web views. The host's web views share it; outside pages have others. */
export interface WebCookies {
  remove(names: readonly string[], scope: CookieScope): Promise<void>;
}

export const webCookies = createPort<WebCookies>({ remove: async () => {} });
