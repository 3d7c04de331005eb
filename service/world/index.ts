/** A person of the fixture world: viewer, chatter or channel, as the GraphQL schema's `User` shows them. */
export interface WorldUser {
  __typename: 'User';
  id: string;
  login: string;
  displayName: string;
  chatColor: string;
  /** Set and version, as the tags of a chat line write them: "subscriber/12". */
  chatBadges: string[];
  stream: WorldStream | null;
  [field: string]: unknown;
}

export interface WorldStream {
  __typename: 'Stream';
  id: string;
  title: string;
  viewersCount: number;
  /** ISO time. */
  createdAt: string;
  [field: string]: unknown;
}

export interface WorldEmote {
  __typename: 'Emote';
  id: string;
  setID: string;
  token: string;
  [field: string]: unknown;
}

/** One consistent set of people, channels and things. Every part of the service reads and changes the same one. */
export interface World {
  users: Map<string, WorldUser>;
  emotes: WorldEmote[];
  userByLogin(login: string): WorldUser | null;
  /** Whom an OAuth token belongs to. */
  viewerOf(token: string | null | undefined): WorldUser | null;
  liveChannels(): WorldUser[];
}

/** The token of the viewer who is signed in from the start. */
export const VIEWER_TOKEN = 'viewer-token';

const CHANNELS = ['orla', 'pax', 'juniper', 'tamsin', 'kestrel', 'brio', 'sol', 'marlow'];
const CHATTERS = ['mira', 'ada', 'ben', 'noor', 'ilse', 'tomas', 'wren', 'yuki'];
const COLORS = ['#FF69B4', '#1E90FF', '#2E8B57', '#DAA520', '#9370DB', '#FF7F50'];

export function createWorld(now = Date.now()): World {
  const users = new Map<string, WorldUser>();
  const add = (id: string, login: string, chatBadges: string[], stream: WorldStream | null = null) => {
    const displayName = login.charAt(0).toUpperCase() + login.slice(1);
    const chatColor = COLORS[users.size % COLORS.length] ?? '#FFFFFF';
    users.set(id, { __typename: 'User', id, login, displayName, chatColor, chatBadges, stream });
  };
  CHANNELS.forEach((login, index) => {
    add(String(900 + index), login, ['broadcaster/1'], {
      __typename: 'Stream',
      id: String(70_000 + index),
      title: `An evening with ${login}`,
      viewersCount: 40 * (index + 1) ** 2,
      createdAt: new Date(now - (index + 1) * 1_800_000).toISOString(),
    });
  });
  CHATTERS.forEach((login, index) => {
    add(String(501 + index), login, index % 3 ? [] : ['subscriber/12']);
  });
  add('42', 'me', []);

  return {
    users,
    emotes: [{ __typename: 'Emote', id: '25', setID: '0', token: 'Grinny' }],
    userByLogin: (login) => [...users.values()].find((user) => user.login === login.toLowerCase()) ?? null,
    viewerOf: (token) => (token === VIEWER_TOKEN ? (users.get('42') ?? null) : null),
    liveChannels: () => [...users.values()].filter((user) => user.stream),
  };
}
