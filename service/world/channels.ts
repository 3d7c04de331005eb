/*
 * Turns the rows of channel data into the channels of a world, with their past broadcasts, clips,
 * emotes, chat roles and running streams. `addChannels` does it once for a new world, after the
 * people exist, because clips and subscriptions draw on the chatters. A channel has to come from
 * `createChannel`, which remembers its row; `startStream`, `addVideo` and `addClip` read that row
 * again later. Invented lengths, ages and counts come from hashes of titles, logins and slugs, so
 * they use up nothing of the world's seeded random sequence.
 */
import { CHANNELS, type ChannelRow } from './data/channels';
import { CHATTERS } from './data/chatters';
import { GLOBAL_EMOTES } from './data/emotes';
import { GAMES } from './data/games';
import { emoteSetId } from './emotes';
import { gameBySlug } from './look-up';
import { createUser, VIEWER_ID } from './people';
import { hashOf } from './random';
import type {
  ClipShape,
  World,
  WorldClip,
  WorldEmote,
  WorldGame,
  WorldStream,
  WorldUser,
  WorldVideo,
} from './types';

const HOUR = 3_600_000;
const LABEL_NAMES: Record<string, string> = {
  Gambling: 'Gambling',
  MatureGame: 'Mature-rated game',
  ViolentGraphic: 'Violent and graphic depictions',
};
/** The channels that the viewer follows from the start. */
const FOLLOWED = [
  'orla',
  'juniper',
  'sable',
  'pax',
  'river_otis',
  'marlow',
  'minji_draws',
  'mabel',
  'ferrywoman',
];

/**
 * "Hello, World!" with the id 90051 becomes "hello-world-90051". A title without Latin letters or
 * digits becomes "clip-90051". The id keeps clips with equal titles apart.
 */
const slugOf = (title: string, id: string) =>
  `${
    title
      .toLowerCase()
      .replace(/[^a-z0-9]+/g, '-')
      .replace(/^-|-$/g, '') || 'clip'
  }-${id}`;

const tagOf = (name: string) => ({
  __typename: 'FreeformTag',
  id: `tag-${name.toLowerCase()}`,
  name,
  tagName: name,
});

/**
 * Spread into streams, videos and clips alike. Any label makes the content mature, and so does the
 * trait "adults-only" without a label. The age gate depends on "age-checked" alone. The sign post
 * holds the row's own label array, so changing it in place would change the row too.
 */
function classification(row: ChannelRow) {
  const labels = row.labels ?? [];
  const isMature = labels.length > 0 || row.traits?.includes('adults-only');
  return {
    contentClassificationLabels: labels.map((id) => ({ id, localizedName: LABEL_NAMES[id] ?? id })),
    contentClassificationLabelPolicyProperties: {
      signPostProperties: {
        signPost: isMature ? 'SIGN_POST_TYPE_MATURE' : 'SIGN_POST_TYPE_NONE',
        contentClassificationLabels: labels,
      },
      contentGateProperties: {
        contentGate: row.traits?.includes('age-checked')
          ? 'CONTENT_GATE_TYPE_AGE_VERIFICATION_AND_REGION'
          : 'CONTENT_GATE_TYPE_NONE',
      },
    },
    contentPolicyProperties: { hasBrandedContent: row.traits?.includes('branded') ?? false },
  };
}

/**
 * Keyed by the user object, not its id, so several worlds can each have a channel 900. A copy of a
 * channel has no row. The weak keys let a discarded world be freed.
 */
const rows = new WeakMap<WorldUser, ChannelRow>();
const rowOf = (channel: WorldUser) => rows.get(channel) as ChannelRow;

/** What a channel sends once it goes live: its last title and category. */
export function startStream(world: World, channel: WorldUser, startedAt = world.now()): WorldStream {
  const row = rowOf(channel);
  // Read from the settings, not the row, so that a title or category changed since the start
  // carries over into the next stream.
  const { title, game } = channel.broadcastSettings as { title: string; game: WorldGame };
  const [width, height] = row.shape === 'portrait' ? [1080, 1920] : [1920, 1080];
  // Channel 900 starting at 1,790,000,000,000 ms gets the id "9001790000000". Rounding down also
  // removes the fraction that a start time reckoned back from hours can have.
  const id = `${channel.id}${Math.floor(startedAt / 1000)}`;
  return {
    __typename: 'Stream',
    id,
    type: 'live',
    title,
    game,
    broadcaster: channel,
    viewersCount: row.viewers,
    createdAt: new Date(startedAt).toISOString(),
    language: row.language,
    freeformTags: row.tags.map(tagOf),
    width,
    height,
    isDualFormat: row.shape === 'both',
    isEncrypted: false,
    previewImageURL: `/images/preview/${row.login}.svg`,
    previewImageURLVertical: `/images/preview/${row.login}-tall.svg`,
    archiveVideo: row.traits?.includes('no-archive') ? null : startRecording(world, channel, id, startedAt),
    ...classification(row),
  };
}

/** The recording that goes on while a channel streams, and stays as its newest past broadcast. */
function startRecording(world: World, channel: WorldUser, streamId: string, startedAt: number): WorldVideo {
  // The length stays 0 while the stream runs, and `lengthOf` works it out from the stream's start
  // instead. `setLive` stores the final length when the stream ends.
  const { title, game } = channel.broadcastSettings as { title: string; game: WorldGame };
  // With an id of its own, so that a test notices when the app takes the stream's.
  const video = { id: `${streamId}1`, title, lengthSeconds: 0, viewCount: 0, startedAt };
  // `addVideo` returns the same object that it puts into `world.videos`, so the identifier set
  // afterwards shows there as well.
  const recording = addVideo(world, channel, game, video);
  // By it, the app finds the recording of a stream that has ended.
  recording.broadcastIdentifier = { id: streamId };
  return recording;
}

/** Adds a past broadcast of a channel. */
export function addVideo(
  world: World,
  channel: WorldUser,
  game: WorldGame,
  {
    startedAt,
    ...video
  }: Pick<WorldVideo, 'id' | 'title' | 'lengthSeconds'> & { viewCount: number; startedAt: number },
): WorldVideo {
  const row = rowOf(channel);
  // A channel of shape "both" counts as landscape here, since its recording has a single
  // rendition.
  const isTall = row.shape === 'portrait';
  const recordedAt = new Date(startedAt).toISOString();
  const added: WorldVideo = {
    __typename: 'Video',
    ...video,
    broadcastType: 'ARCHIVE',
    createdAt: recordedAt,
    recordedAt,
    publishedAt: recordedAt,
    language: row.language,
    previewThumbnailURL: `/images/video/${video.id}.svg`,
    game,
    owner: channel,
    renditions: [{ type: isTall ? 'PORTRAIT' : 'LANDSCAPE', aspectRatio: isTall ? 9 / 16 : 16 / 9 }],
    ...classification(row),
  };
  // A video with an id that is already taken replaces the earlier one.
  world.videos.set(added.id, added);
  return added;
}

/**
 * Titles run from newest to oldest: the first is 20 to 49 hours old, the second 70 to 99. Lengths
 * stay between one and five hours, so broadcasts don't overlap. With 1,000 viewers, the first two
 * get 1,500 and 2,500 views. The first video of channel 900 is "90001", the id by which `addClip`
 * finds it.
 */
function addPastBroadcasts(world: World, channel: WorldUser, row: ChannelRow, game: WorldGame): void {
  row.past.forEach((title, index) => {
    addVideo(world, channel, game, {
      id: `${channel.id}${String(index + 1).padStart(2, '0')}`,
      title,
      lengthSeconds: 3_600 + (hashOf(title) % 14_400),
      viewCount: Math.round(row.viewers * (1.5 + index)),
      startedAt: world.now() - (index * 50 + 20 + (hashOf(title) % 30)) * HOUR,
    });
  });
}

const clipThumbnail = (name: string, width: number, height: number) =>
  `/images/vexora-vap-video-assets-1/${name}-${width}x${height}.svg`;

/** Gives a clip its files and thumbnails. Each `cut` after the first has addresses of its own. */
export function renderClip(clip: WorldClip, shapes: readonly ClipShape[], cut = 0): void {
  // Cut 2 of the clip "hello-90051" is served as "hello-90051~2", while the clip's slug and the
  // ids of its assets stay the same.
  const name = cut > 0 ? `${clip.slug}~${cut}` : clip.slug;
  clip.thumbnailURL = clipThumbnail(name, 1280, 720);
  // Replaces the whole list, so a shape left out of a later call disappears from the clip.
  clip.assets = shapes.map((type) => {
    const [width, height] = type === 'PORTRAIT' ? [720, 1280] : [1280, 720];
    // Lines count the shorter side: 360 gives 640x360 in landscape and 360x640 in portrait. The
    // 720 file has no suffix in its name.
    const qualities = [720, 360].map((lines) => ({
      quality: String(lines),
      frameRate: 30,
      videoCodec: 'AVC',
      width: (width * lines) / 720,
      height: (height * lines) / 720,
      sourceURL: `/media/clips/${name}/${type.toLowerCase()}${lines === 720 ? '' : `-${lines}p`}.mp4`,
    }));
    return {
      __typename: 'ClipAsset',
      id: `${clip.id}-${type.toLowerCase()}`,
      type,
      aspectRatio: width / height,
      createdAt: clip.createdAt,
      creationState: 'CREATED',
      curator: clip.curator,
      thumbnailURL: clipThumbnail(name, width, height),
      videoQualities: qualities,
      downloadQualities: qualities,
    };
  });
}

interface NewClip extends Partial<WorldClip> {
  id: string;
  title: string;
  createdAt: string;
}

/** Adds a clip of a channel. Unless the fields say otherwise, a chatter cut it from the last past broadcast. */
export function addClip(world: World, channel: WorldUser, fields: NewClip, hasPortrait = true): WorldClip {
  const row = rowOf(channel);
  // Must not be empty, or the clip would have no curator.
  const crowd = world.chatters();
  const slug = slugOf(fields.title, fields.id);
  // The given fields come last and override the defaults. The video is the first of the row's past
  // broadcasts, not a recording made since, and null if the row has none.
  const clip: WorldClip = {
    __typename: 'Clip',
    slug,
    url: `/clip/${slug}`,
    language: row.language,
    durationSeconds: 12 + (hashOf(fields.title) % 40),
    viewCount: 0,
    isFeatured: false,
    isCommentsEnabled: true,
    assets: [],
    broadcaster: channel,
    curator: crowd[hashOf(slug) % crowd.length] as WorldUser,
    game: (channel.broadcastSettings as { game: WorldGame }).game,
    video: world.videos.get(`${channel.id}01`) ?? null,
    videoOffsetSeconds: 600 + (hashOf(fields.title) % 2_400),
    ...classification(row),
    ...fields,
  };
  // Runs after the fields are merged in, because file names and assets use the final slug, id and
  // curator. A portrait channel has no landscape version, so `hasPortrait` must stay true for it,
  // or the clip ends up without files.
  renderClip(clip, [
    ...(hasPortrait ? (['PORTRAIT'] as const) : []),
    ...(row.shape === 'portrait' ? [] : (['LANDSCAPE'] as const)),
  ]);
  world.clips.set(clip.id, clip);
  return clip;
}

/**
 * The first clip is 2 to 21 hours old and the second 33 to 52, so they run from newest to oldest.
 * With 1,000 viewers they get 520 and 353 views.
 */
function addClips(world: World, channel: WorldUser, row: ChannelRow): void {
  row.clips.forEach((title, index) => {
    const fields = {
      id: `${channel.id}5${index + 1}`,
      title,
      createdAt: new Date(world.now() - (index * 31 + 2 + (hashOf(title) % 20)) * HOUR).toISOString(),
      viewCount: Math.round(row.viewers / (index + 2)) + 20,
      isFeatured: index === 0,
    };
    // Channels without a shape alternate: the first clip has both versions, the second landscape
    // only. A channel with a shape keeps portrait for each clip.
    addClip(world, channel, fields, row.shape !== undefined || index % 2 === 0);
  });
}

function addEmotes(world: World, channel: WorldUser, row: ChannelRow): void {
  // The part before the first underscore: "minji_draws" gives "minji".
  const prefix = row.login.replace(/_.*/, '');
  row.emotes?.forEach((word, index) => {
    world.emotes.push(emote(`${channel.id}${index + 1}`, emoteSetId(channel), prefix + word, channel));
  });
}

/**
 * Without an owner an emote is global. Those go into set "0", which `usableEmotesOf` includes for
 * everybody.
 */
const emote = (id: string, setID: string, token: string, owner: WorldUser | null): WorldEmote => ({
  __typename: 'Emote',
  id,
  setID,
  token,
  type: owner ? 'SUBSCRIPTIONS' : 'GLOBALS',
  assetType: 'STATIC',
  modifiers: [],
  owner,
});

/**
 * The cast relies on the games being in the world already and on the row naming one of their
 * slugs.
 */
const gameOf = (world: World, row: ChannelRow) => gameBySlug(world, row.game) as WorldGame;

/** Adds an offline channel without videos, clips or emotes. */
export function createChannel(world: World, id: string, row: ChannelRow): WorldUser {
  const game = gameOf(world, row);
  const isPartner = row.traits?.includes('partner') ?? false;
  // The broadcast settings are what makes a user a channel: `channels()` and `requireChannel` look
  // for them, and `chatters()` leaves out whoever has them.
  const channel = createUser(world, {
    id,
    login: row.login,
    displayName: row.name ?? row.login.charAt(0).toUpperCase() + row.login.slice(1),
    chatColor: row.color,
    chatBadges: isPartner ? ['partner/1'] : [],
    description: row.about,
    primaryColorHex: row.color.slice(1),
    isPartner,
    roles: {
      isPartner,
      isAffiliate: !isPartner,
      isParticipatingDJ: row.traits?.includes('dj') ?? false,
      isStaff: false,
      isGlobalMod: false,
      isSiteAdmin: false,
    },
    broadcastSettings: {
      id,
      title: row.title,
      language: row.language,
      isMature: (row.labels ?? []).length > 0,
      game,
    },
    adProperties: { requiredAge: row.traits?.includes('adults-only') ? 18 : 0 },
    isSubscribersOnly: row.traits?.includes('subscribers-only') ?? false,
    isLocal: row.traits?.includes('local') ?? false,
  });
  // Has to happen before the channel gets any video, clip or stream, since these look up its row.
  rows.set(channel, row);
  return channel;
}

export function addChannels(world: World): void {
  // Games come first, because each channel's settings point at its game record.
  for (const { name, isMature = false, tags, ...game } of GAMES) {
    const boxArtURL = `/images/box-art/${game.slug}.svg`;
    const tagRecords = tags.map((tag) => ({ ...tagOf(tag), localizedName: tag, isLanguageTag: false }));
    world.games.set(game.id, {
      __typename: 'Game',
      ...game,
      name,
      displayName: name,
      isMature,
      boxArtURL,
      followersCount: 20_000 + (hashOf(game.slug) % 900_000),
      tags: tagRecords,
    });
  }
  world.emotes.push(...GLOBAL_EMOTES.map(({ id, token }) => emote(id, '0', token, null)));

  const chatters = world.chatters();
  CHANNELS.forEach((row, index) => {
    // Ids follow the order of the rows, and those of videos, clips and emotes build on them. A row
    // inserted in the middle shifts all the ids after it.
    const id = String(900 + index);
    const channel = createChannel(world, id, row);
    // Past broadcasts go in before the clips, which link to the first of them.
    addPastBroadcasts(world, channel, row, gameOf(world, row));
    addClips(world, channel, row);
    addEmotes(world, channel, row);
    const room = world.roomOf(id);
    // Logins are looked up at this moment, so a row can name the people and the channels up to
    // itself, but no channel further down.
    for (const login of row.moderators ?? []) room.moderators.add(world.userByLogin(login)?.id ?? '');
    for (const login of row.banned ?? []) {
      const createdAt = new Date(world.now() - 30 * HOUR).toISOString();
      const userId = world.userByLogin(login)?.id ?? '';
      room.bans.set(userId, { id: `ban-${userId}-${id}`, createdAt, expiresAt: null, reason: 'Spoilers' });
    }
    // Every chatter subscribes to some channels only, and always to the same ones.
    chatters.forEach((chatter, at) => {
      const months = CHATTERS[at]?.[4];
      // Leaves out one pairing in three: the chatter at position 0 skips the channels at 2, 5, 8
      // and so on.
      if (months === undefined || (at + index) % 3 === 2) return;
      const theirs = world.subscriptions.get(chatter.id) ?? new Map<string, number>();
      world.subscriptions.set(chatter.id, theirs.set(id, months));
    });
    if (!row.isOffline) {
      // Between 0.4 and 6.3 hours: a remainder of 25 gives 2.9. The stream and its recording thus
      // look well under way when the world begins.
      const hours = 0.4 + (hashOf(row.login) % 60) / 10;
      channel.stream = startStream(world, channel, world.now() - hours * HOUR);
    }
  });

  // A second pass, because guests may be channels from rows further down. Without guests, `people`
  // stays undefined and the steps below do nothing.
  for (const { login, guests, invited = [] } of CHANNELS) {
    const people =
      guests && [login, ...guests, ...invited].map((name) => world.userByLogin(name) as WorldUser);
    const id = `together-${people?.[0]?.id}`;
    const collaborators = people?.map((user, index) => ({
      id: `${id}-${user.id}`,
      role: index === 0 ? 'HOST' : 'GUEST',
      status: invited.includes(user.login) ? 'INVITED' : 'ACTIVE',
      user,
    }));
    // Active members share one list. Invited people appear in it with their status but get no
    // collaboration of their own.
    for (const { user, status } of collaborators ?? []) {
      if (status === 'ACTIVE') user.collaboration = { id, collaborators };
    }
  }

  const follows = FOLLOWED.map((login, index) => {
    // Forty days apart: the first channel was followed 40 days ago, the second 80.
    const followedAt = new Date(world.now() - (index + 1) * 40 * 24 * HOUR).toISOString();
    return [world.userByLogin(login)?.id ?? '', { followedAt, disableNotifications: false }] as const;
  });
  world.follows.set(VIEWER_ID, new Map(follows));
  // The chatters leave out the viewer, so the loop above gave them no subscription that this could
  // overwrite. Three months show as the badge "subscriber/3".
  world.subscriptions.set(VIEWER_ID, new Map([[world.userByLogin('sable')?.id ?? '', 3]]));
}
