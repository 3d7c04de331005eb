import { noop } from '#app/platform';
import type { Channel } from '#app/theatre-session';

/** The channel around specimens that need one. The viewer is logged in and follows it. */
export const ORLA: Channel = {
  id: '900',
  login: 'orla',
  displayName: 'Orla',
  isLive: true,
  viewer: { isLoggedIn: true, id: '42', login: 'me', isFollowing: true },
  requireLogin: noop,
};
