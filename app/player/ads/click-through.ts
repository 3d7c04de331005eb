import { links, noop } from '#app/platform';

/** Opens a feed ad's URL outside the app. Failures are ignored. */
export function openFeedAdClickThrough(url: string): void {
  // The URL is untrusted: allow pages and apps, never scripts or files. Openers may skip whitespace and
  // control characters.
  if (/^(javascript|data|file):/i.test(url.replace(/[^!-~]/g, ''))) return;
  try {
    links().openURL(url).catch(noop);
  } catch {}
}
