import type { Channel } from '#app/theatre-session';

// No two of them share an id, a login or a name, so a test notices when the code takes one for the other.

/** Who is signed in. */
export const VIEWER = { id: '1', login: 'me', displayName: 'Me' };
export const OTHER_VIEWER = { id: '802', login: 'tove', displayName: 'Tove' };

/** What the viewer watches. */
export const CHANNEL = { id: '900', login: 'orla', displayName: 'Orla' };
export const OTHER_CHANNEL = { id: '902', login: 'pax', displayName: 'Pax' };

/** One more user or channel: "ann" has the id "id-of-ann" and the name "Ann". */
export const userOf = (login: string) => ({
  id: `id-of-${login}`,
  login,
  displayName: login.charAt(0).toUpperCase() + login.slice(1),
});

interface ChannelChanges extends Partial<Omit<Channel, 'viewer'>> {
  viewer?: Partial<Channel['viewer']>;
}

/** `CHANNEL` as a screen provides it: live, and watched by `VIEWER`, who doesn't follow it. */
export const testChannel = ({ viewer, ...changes }: ChannelChanges = {}): Channel => ({
  ...CHANNEL,
  isLive: true,
  requireLogin() {},
  ...changes,
  viewer: { id: VIEWER.id, login: VIEWER.login, isLoggedIn: true, isFollowing: false, ...viewer },
});
