/**
 * The things of the fixture world are written as the GraphQL schema shows them, so a field needs no more than its
 * value here. Any further field may be added to any of them.
 */
interface Fixture {
  id: string;
  [field: string]: unknown;
}

/** A person: viewer, chatter or channel. */
export interface WorldUser extends Fixture {
  __typename: 'User';
  login: string;
  displayName: string;
  /** The colour of the person's name in chat; empty for those who never picked one. */
  chatColor: string;
  /** Set and version of the badges worn everywhere: "nimbo/1". For a channel's chat, call `World.badgesIn`. */
  chatBadges: string[];
  /** The badges chosen in each channel, by its id: the role badge, and the badge that replaces `chatBadges`. */
  badgeChoices?: Record<string, { role?: string; badge?: string }>;
  /** The badges earned in each channel, by its id and then by set. */
  earnedBadges?: Record<string, Record<string, string | undefined>>;
  /** Whether this person sits in chat and never speaks. Such people aren't in `World.chatters`. */
  isLurker?: boolean;
  /** What a channel streams, or streamed last. Only channels have it. */
  broadcastSettings?: { title: string; game: WorldGame };
  stream: WorldStream | null;
}

export interface WorldStream extends Fixture {
  __typename: 'Stream';
  title: string;
  viewersCount: number;
  /** When the stream started, as ISO time. */
  createdAt: string;
  width: number;
  height: number;
  /** Whether the stream also has a rendition for the other orientation. */
  isDualFormat: boolean;
  broadcaster: WorldUser;
  game: WorldGame;
  /** The recording of this same stream; null for a channel that keeps none. */
  archiveVideo: WorldVideo | null;
}

export interface WorldGame extends Fixture {
  __typename: 'Game';
  slug: string;
  name: string;
  displayName: string;
}

export interface WorldVideo extends Fixture {
  __typename: 'Video';
  title: string;
  lengthSeconds: number;
  owner: WorldUser;
  game: WorldGame;
}

export type ClipShape = 'PORTRAIT' | 'LANDSCAPE';

export interface WorldClipAsset extends Fixture {
  type: ClipShape;
  creationState: 'CREATING' | 'CREATED' | 'FAILED';
  thumbnailURL: string;
  videoQualities: { sourceURL: string }[];
}

export interface WorldClip extends Fixture {
  __typename: 'Clip';
  slug: string;
  title: string;
  /** When the clip was made, as ISO time. */
  createdAt: string;
  durationSeconds: number;
  viewCount: number;
  assets: WorldClipAsset[];
  curator: WorldUser;
  video: WorldVideo | null;
  videoOffsetSeconds: number;
  broadcaster: WorldUser;
  game: WorldGame;
}

export interface WorldEmote extends Fixture {
  __typename: 'Emote';
  setID: string;
  token: string;
  /** The channel whose emote it is. */
  owner: WorldUser | null;
}

export interface WorldBadge extends Fixture {
  __typename: 'Badge';
  setID: string;
  version: string;
  title: string;
}

export interface Follow {
  followedAt: string;
  disableNotifications: boolean;
}

export interface Ban {
  id: string;
  createdAt: string;
  /** Null for a permanent ban. */
  expiresAt: string | null;
  reason: string;
}

/** A channel's chat settings and roles. Users are referenced by id. */
export interface ChatRoom {
  modes: {
    emoteOnly: boolean;
    /** Minutes one must have followed; -1 is off. */
    followersOnly: number;
    uniqueChat: boolean;
    /** Seconds between two messages; 0 is off. */
    slow: number;
    subscribersOnly: boolean;
  };
  moderators: Set<string>;
  vips: Set<string>;
  bans: Map<string, Ban>;
  /** What was said last, the oldest first. */
  messages: SaidMessage[];
  /** What was said before that, the oldest first. Only moderators see it. */
  archive: SaidMessage[];
}

/** What is remembered of a message: for replies to it, for moderators and for who comes later. */
export interface SaidMessage {
  id: string;
  sentAt: string;
  deletedAt?: string;
  login: string;
  displayName: string;
  userId: string;
  text: string;
  threadId: string;
  /** The id of the message that it answers. */
  parentId?: string;
  /** The Zibs that a cheer has cost. */
  zibs?: number;
  /** The tags for its flagged words and its GIFs. */
  flags?: string;
  gifs?: string;
}

export type StreamChange = 'up' | 'down' | 'viewers';

/** One consistent set of people, channels and things. A domain's own state goes in `perWorld`, not here. */
export interface World {
  /** All users by id. */
  users: Map<string, WorldUser>;
  games: Map<string, WorldGame>;
  videos: Map<string, WorldVideo>;
  clips: Map<string, WorldClip>;
  /** Set "0" is everybody's; `emoteSetId` names a channel's own. */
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
  /** The channels that are live, most viewers first. */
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
  onStreamChange(listener: StreamListener): void;
  now(): number;
  /** A number from 0 to 1. The same seed gives the same sequence. */
  random(): number;
  /** Whether things happen by themselves: people chat, viewers come and go, streams start and end. */
  isLively: boolean;
  /** For how long after a change its queries are answered as before, unless the control `read-lag` says otherwise. */
  readLagMs: number;
  /** Creates another world, as this one was at first. */
  recreate(): World;
}

export type StreamListener = (channel: WorldUser, change: StreamChange) => void;
