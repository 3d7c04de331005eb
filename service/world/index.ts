import { badgesIn } from './badges';
import { addChannels, startStream } from './channels';
import { addPeople, VIEWER_ID } from './people';
import { createRandom } from './random';
import type { ChatRoom, StreamChange, StreamListener, World, WorldStream, WorldUser } from './types';

export { rolesIn } from './badges';
export { addClip, addVideo, createChannel, renderClip } from './channels';
export { emoteSetId, grantEmote, grantEmoteModifiers, modifierCodesOf, usableEmotesOf } from './emotes';
export {
  clipBySlug,
  gameBySlug,
  liveStreams,
  requireChannel,
  requireGame,
  requireUser,
} from './look-up';
export { createUser } from './people';
export { perWorld } from './per-world';
export { createRandom, hashOf } from './random';
export type * from './types';

/** The token of the viewer who is signed in from the start. Everybody else's is their login and "-token". */
export const VIEWER_TOKEN = 'viewer-token';

export const tokenOf = (login: string): string => (login === 'me' ? VIEWER_TOKEN : `${login}-token`);

export interface WorldOptions {
  now?(): number;
  seed?: number;
  isLively?: boolean;
  readLagMs?: number;
}

export function createWorld({
  now = Date.now,
  seed = 1,
  isLively = false,
  readLagMs = 0,
}: WorldOptions = {}): World {
  const listeners: StreamListener[] = [];
  const tell = (channel: WorldUser, change: StreamChange) => {
    for (const listener of listeners) listener(channel, change);
  };
  const rooms = new Map<string, ChatRoom>();

  const world: World = {
    users: new Map(),
    games: new Map(),
    videos: new Map(),
    clips: new Map(),
    emotes: [],
    badges: [],
    follows: new Map(),
    subscriptions: new Map(),
    userByLogin: (login) => {
      const wanted = login.toLowerCase();
      return [...world.users.values()].find((user) => user.login === wanted) ?? null;
    },
    viewerOf: (given) => {
      // A token that a password earned is the viewer's own, a dot and a random suffix.
      const token = given?.split('.')[0];
      if (!token) return null;
      if (token === VIEWER_TOKEN) return world.users.get(VIEWER_ID) ?? null;
      return token.endsWith('-token') ? world.userByLogin(token.slice(0, -'-token'.length)) : null;
    },
    channels: () => [...world.users.values()].filter((user) => user.broadcastSettings),
    liveChannels: () =>
      [...world.users.values()]
        .filter((user) => user.stream)
        .sort((a, b) => (b.stream as WorldStream).viewersCount - (a.stream as WorldStream).viewersCount),
    chatters: () =>
      [...world.users.values()].filter(
        (user) => !user.broadcastSettings && !user.isLurker && user.id !== VIEWER_ID,
      ),
    roomOf(channelId) {
      const room = rooms.get(channelId) ?? {
        modes: { emoteOnly: false, followersOnly: -1, uniqueChat: false, slow: 0, subscribersOnly: false },
        moderators: new Set(),
        vips: new Set(),
        bans: new Map(),
        messages: [],
        archive: [],
      };
      rooms.set(channelId, room);
      return room;
    },
    badgesIn: (user, channel) => badgesIn(world, user, channel),
    setLive(channel, isLive) {
      if (isLive === (channel.stream !== null)) return;
      if (channel.stream?.archiveVideo) {
        const { archiveVideo } = channel.stream;
        archiveVideo.lengthSeconds = world.lengthOf(archiveVideo);
      }
      channel.stream = isLive ? startStream(world, channel) : null;
      tell(channel, isLive ? 'up' : 'down');
    },
    setViewers(channel, viewersCount) {
      if (!channel.stream || channel.stream.viewersCount === viewersCount) return;
      channel.stream.viewersCount = viewersCount;
      tell(channel, 'viewers');
    },
    lengthOf({ id, owner: { stream }, lengthSeconds }) {
      const isRecording = stream?.archiveVideo?.id === id;
      return isRecording ? Math.round((now() - Date.parse(stream.createdAt)) / 1000) : lengthSeconds;
    },
    onStreamChange: (listener) => void listeners.push(listener),
    now,
    random: createRandom(seed),
    isLively,
    readLagMs,
    recreate: () => createWorld({ now, seed, isLively, readLagMs }),
  };
  addPeople(world);
  addChannels(world);
  return world;
}
