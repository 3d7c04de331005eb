import { addChannels, startStream } from './channels';
import { addPeople, VIEWER_ID } from './people';
import { createRandom } from './random';
import type {
  ChatRoom,
  Follow,
  StreamChange,
  WorldBadge,
  WorldClip,
  WorldEmote,
  WorldGame,
  WorldStream,
  WorldUser,
  WorldVideo,
} from './types';

export type * from './types';

/** The token of the viewer who is signed in from the start. Everybody else's is their login and "-token". */
export const VIEWER_TOKEN = 'viewer-token';

/** One consistent set of people, channels and things. Every part of the service reads and changes the same one. */
export interface World {
  /** By id. */
  users: Map<string, WorldUser>;
  games: Map<string, WorldGame>;
  videos: Map<string, WorldVideo>;
  clips: Map<string, WorldClip>;
  /** Set "0" is everybody's; a channel's own set has the channel's id. */
  emotes: WorldEmote[];
  badges: WorldBadge[];
  /** Who follows whom: by the follower's id, then the channel's. */
  follows: Map<string, Map<string, Follow>>;
  /** Whom they subscribe to: by the subscriber's id, then the channel's; the months. */
  subscriptions: Map<string, Map<string, number>>;
  userByLogin(login: string): WorldUser | null;
  /** Whom an OAuth token belongs to. */
  viewerOf(token: string | null | undefined): WorldUser | null;
  /** Everybody who streams now or then. */
  channels(): WorldUser[];
  /** Fullest first. */
  liveChannels(): WorldUser[];
  /** The crowd that chats. */
  chatters(): WorldUser[];
  roomOf(channelId: string): ChatRoom;
  /** The badges somebody wears in a channel's chat: "moderator/1", "subscriber/12". */
  badgesIn(user: WorldUser, channel: WorldUser): string[];
  /** Starts or ends a channel's stream. */
  setLive(channel: WorldUser, isLive: boolean): void;
  setViewers(channel: WorldUser, viewersCount: number): void;
  /** Seconds of a recording, which grows while its stream goes on. */
  lengthOf(video: WorldVideo): number;
  onStreamChange(listener: (channel: WorldUser, change: StreamChange) => void): void;
  now(): number;
  /** 0 to 1, the same row of numbers for the same seed. */
  random(): number;
  /** Whether things happen by themselves: people chat, viewers come and go, streams start and end. */
  isLively: boolean;
}

export interface WorldOptions {
  now?(): number;
  seed?: number;
  isLively?: boolean;
}

export function createWorld({ now = Date.now, seed = 1, isLively = false }: WorldOptions = {}): World {
  const listeners: Parameters<World['onStreamChange']>[0][] = [];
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
    viewerOf: (token) => {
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
      [...world.users.values()].filter((user) => !user.broadcastSettings && user.id !== VIEWER_ID),
    roomOf(channelId) {
      const room = rooms.get(channelId) ?? {
        modes: { emoteOnly: false, followersOnly: -1, uniqueChat: false, slow: 0, subscribersOnly: false },
        moderators: new Set(),
        vips: new Set(),
        bans: new Map(),
        messages: [],
      };
      rooms.set(channelId, room);
      return room;
    },
    badgesIn(user, channel) {
      const room = world.roomOf(channel.id);
      const months = world.subscriptions.get(user.id)?.get(channel.id);
      return [
        ...(user.id === channel.id ? ['broadcaster/1'] : []),
        ...(room.moderators.has(user.id) ? ['moderator/1'] : []),
        ...(room.vips.has(user.id) ? ['vip/1'] : []),
        ...(months === undefined ? [] : [`subscriber/${months}`]),
        ...user.chatBadges,
      ];
    },
    setLive(channel, isLive) {
      if (isLive === (channel.stream !== null)) return;
      if (channel.stream) {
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
      const isRecording = stream?.archiveVideo.id === id;
      return isRecording ? Math.round((now() - Date.parse(stream.createdAt)) / 1000) : lengthSeconds;
    },
    onStreamChange: (listener) => void listeners.push(listener),
    now,
    random: createRandom(seed),
    isLively,
  };
  addPeople(world);
  addChannels(world);
  return world;
}
