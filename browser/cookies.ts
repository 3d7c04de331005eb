import type { WebCookies } from '#app/platform';

/** The stand-in serves the app and its web pages from one origin, so their cookies are the app's own. */
export const browserWebCookies: WebCookies = {
  async remove(names) {
    // biome-ignore lint/suspicious/noDocumentCookie: the Cookie Store API is missing in some browsers
    for (const name of names) document.cookie = `${name}=; path=/; max-age=0`;
  },
};
