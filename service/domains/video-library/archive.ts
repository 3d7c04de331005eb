import {
  addClip,
  addVideo,
  hashOf,
  perWorld,
  requireChannel,
  type World,
  type WorldGame,
  type WorldUser,
  type WorldVideo,
} from '../../world';

const HOUR = 3_600_000;
const VIDEOS_PER_TYPE = 24;
const CLIPS_PER_CHANNEL = 42;
/** The age of the newest video. The channels' own past broadcasts are newer, and stay their latest. */
const NEWEST_VIDEO_HOURS = 14 * 24;
/** The clips' ages in turn: mostly today's, and some for each longer period. */
const CLIP_AGE_HOURS = [1, 5, 60, 9, 13, 300, 17, 2000, 21];

const SUBJECTS = [
  'The rainy weekend',
  'Viewer night',
  'The long way round',
  'A fresh start',
  'The rematch',
  'Questions from chat',
  'The late shift',
  'Lessons learned',
];
const MOMENTS = [
  'Nobody saw that coming',
  'Chat called it',
  'Perfect timing',
  'The cat takes over',
  'So close',
  'Lost for words',
  'One more try',
];

const VIDEO_TYPES = [
  { type: 'ARCHIVE', suffix: 'episode', minutes: 120, collection: 'From the first episode' },
  { type: 'HIGHLIGHT', suffix: 'best bits', minutes: 8, collection: 'The best bits' },
  { type: 'UPLOAD', suffix: 'diary', minutes: 15, collection: 'Diaries' },
];

interface Collection {
  id: string;
  title: string;
  thumbnailURL?: unknown;
  items: WorldVideo[];
}

/** Collections by channel id. */
export const collectionsByChannel = perWorld(() => new Map<string, Collection[]>());

const gameOf = (channel: WorldUser) => (channel.broadcastSettings as { game: WorldGame }).game;

function addVideos(world: World, channel: WorldUser): Collection[] {
  return VIDEO_TYPES.map(({ type, suffix, minutes, collection }, typeIndex) => {
    const items = Array.from({ length: VIDEOS_PER_TYPE }, (_, index) => {
      const id = `${channel.id}8${typeIndex}${String(index).padStart(2, '0')}`;
      const title = `${SUBJECTS[(index + typeIndex * 3) % SUBJECTS.length]}: ${suffix} ${VIDEOS_PER_TYPE - index}`;
      const video = addVideo(world, channel, gameOf(channel), {
        id,
        title,
        lengthSeconds: minutes * 60 + (hashOf(title) % (minutes * 60)),
        viewCount: 40 + (hashOf(id + title) % 9_000),
        startedAt: world.now() - (NEWEST_VIDEO_HOURS + index * 96 + typeIndex * 20) * HOUR,
      });
      return Object.assign(video, { broadcastType: type });
    });
    return {
      id: `${channel.id}-${type.toLowerCase()}`,
      title: collection,
      thumbnailURL: items.at(-1)?.previewThumbnailURL,
      items,
    };
  });
}

/** Adds clips of a channel. Every seventh is made by `curator`. */
function addClips(world: World, channel: WorldUser, video: WorldVideo | undefined, curator: WorldUser): void {
  for (let index = 0; index < CLIPS_PER_CHANNEL; index++) {
    const id = `${channel.id}6${String(index).padStart(2, '0')}`;
    const title = `${MOMENTS[index % MOMENTS.length]}, take ${Math.floor(index / MOMENTS.length) + 1}`;
    const hours = CLIP_AGE_HOURS[index % CLIP_AGE_HOURS.length] ?? 0;
    const fields = {
      id,
      title,
      video,
      createdAt: new Date(world.now() - hours * HOUR - index * 60_000).toISOString(),
      viewCount: 5 + (hashOf(id + title) % 400),
      isFeatured: index % 8 === 0,
      ...(index % 7 === 0 && { curator }),
    };
    addClip(world, channel, fields, index % 4 !== 3);
  }
}

/** Gives Orla, and a channel in Small Talk, more than a page of each type of video and of clips. */
export function fillArchive(world: World): void {
  const orla = requireChannel(world, 'orla');
  const talker = world.channels().find((channel) => gameOf(channel).slug === 'small-talk');
  for (const channel of talker ? [orla, talker] : [orla]) {
    const collections = addVideos(world, channel);
    addClips(world, channel, collections[0]?.items.at(-1), orla);
    // The service also lists a collection that has no videos yet.
    collectionsByChannel(world).set(channel.id, [
      ...collections,
      { id: `${channel.id}-next`, title: 'Next season', items: [] },
    ]);
  }
}
