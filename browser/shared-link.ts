import type { SurfaceProps } from './surface';

/** The pages of the standalone app (`linking.web.ts`). No channel has such a login. */
export const APP_PAGES: ReadonlySet<string> = new Set([
  'activity',
  'category',
  'channel',
  'channel-videos',
  'login',
  'mod',
  'player-demo',
  'recaps',
  'stories',
  'theatre',
]);

/** What the address of a shared channel, clip or past broadcast opens in the shell; null for any other address. */
export function readSharedLink(path: string): SurfaceProps | null {
  const [, login, clipSlug, videoId] = /^\/(?:(\w+)(?:\/clip\/([\w-]+))?|videos\/(\d+))\/?$/.exec(path) ?? [];
  if (videoId) return { videoId };
  if (clipSlug) return { tab: 'clips', clipSlug };
  return login && !APP_PAGES.has(login) ? { channel: login } : null;
}
