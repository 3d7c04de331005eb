import { IDENTITY_COOKIES } from '#app/host/web-view';
import type { WebCookies } from '#app/platform';
import { getDevice } from './device';

function setCookie(name: string, value: string): void {
  // biome-ignore lint/suspicious/noDocumentCookie: the Cookie Store API is missing in some browsers
  document.cookie = `${name}=${value}; path=/${value ? '' : '; max-age=0'}`;
}

/** Tells the web pages which language is chosen on the desk. Without the cookie they follow the browser. */
export const tellChosenLanguage = (): void =>
  setCookie(IDENTITY_COOKIES.language, getDevice().language ?? '');

/** The stand-in serves the app and its web pages from one origin, so their cookies are the app's own. */
export const browserWebCookies: WebCookies = {
  async remove(names) {
    for (const name of names) setCookie(name, '');
    tellChosenLanguage();
  },
};
