import { links } from '#app/platform';

/** Opens a feed ad's address outside the app. One that the system refuses is let go. */
export function openFeedAdClickThrough(url: string): void {
  // The address comes with the ad: it may lead to a page or an app, never to a script or a file. Whoever opens it
  // may skip blanks and control characters.
  if (/^(javascript|data|file):/i.test(url.replace(/[^!-~]/g, ''))) return;
  try {
    links()
      .openURL(url)
      .catch(() => {});
  } catch {}
}
