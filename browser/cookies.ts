import { IDENTITY_COOKIES } from '#app/host/web-view';
import type { WebCookies } from '#app/platform';
import { getDevice } from './device';

function setCookie(name: string, value: string): void {
  // biome-ignore lint/suspicious/noDocumentCookie: the Cookie Store API is missing in some browsers
  document.cookie = `${name}=${value}; path=/${value ? '' : '; max-age=0'}`;
}

/** A phone's web views speak its language. A browser's learn from this cookie alone what is chosen on the desk. */
export function tellChosenLanguage(): void {
  const { language } = getDevice();
  if (language) setCookie(IDENTITY_COOKIES.language, language);
}

/** The stand-in serves the app and its web pages from one origin, so their cookies are the app's own. */
export const browserWebCookies: WebCookies = {
  async remove(names) {
    for (const name of names) setCookie(name, '');
    tellChosenLanguage();
  },
};
