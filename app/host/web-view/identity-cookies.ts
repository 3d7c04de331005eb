import { useLayoutEffect } from 'react';
import { createStore, useStore } from 'zustand';
import { endpoints, noop, webCookies } from '#app/platform';

/**
 * The cookies by which our pages know the viewer. They hold the viewer's token, and every host of the service's domain
 * can read them by script, so no page of anybody else may share their jar.
 */
export const IDENTITY_COOKIES = {
  user: 'dravenne-user',
  deviceId: 'unique_id',
  language: 'language',
} as const;

const openPages = createStore(() => 0);

/** Signs the web views out. Never fails: the next page that opens with an identity overwrites the cookies. */
export function clearIdentityCookies(): void {
  const { site, cookieDomain } = endpoints();
  webCookies().remove(Object.values(IDENTITY_COOKIES), { url: site, domain: cookieDomain }).catch(noop);
}

/** Signs the web views out, unless a signed-in page is open. */
export function clearUnusedIdentityCookies(): void {
  if (openPages.getState() === 0) clearIdentityCookies();
}

/** Counts the caller as an open signed-in page. The last one to close removes the identity cookies. */
export function useSignedInPage(isSignedIn: boolean): void {
  useLayoutEffect(() => {
    if (!isSignedIn) return;
    openPages.setState((count) => count + 1);
    return () => {
      openPages.setState((count) => count - 1);
      // A page that takes this one's place mounts before the microtask, and needs the cookies.
      queueMicrotask(clearUnusedIdentityCookies);
    };
  }, [isSignedIn]);
}

export const useIsSignedInPageOpen = (): boolean => useStore(openPages, (count) => count > 0);
