import { endpoints, noop, webCookies } from '#app/platform';

/** The cookies by which portal pages know the viewer. */
export const IDENTITY_COOKIES = {
  user: 'dravenne-user',
  deviceId: 'unique_id',
  language: 'language',
} as const;

/** Signs the web views out. Never fails: the next page that opens with an identity overwrites the cookies. */
export function clearIdentityCookies(): void {
  const { site, cookieDomain } = endpoints();
  webCookies().remove(Object.values(IDENTITY_COOKIES), { url: site, domain: cookieDomain }).catch(noop);
}
