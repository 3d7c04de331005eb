import { issuePlaybackToken } from '../../media/token';
import type { Domain } from '../../part';
import type { World, WorldClip, WorldUser } from '../../world';
import { postedRecapOf, type Recap, recapsOf } from '../recaps';
import { previewOf, storiesOf } from '../stories';

/** The creator whose card on the shelf is a story. */
const SHOWN_AS_STORY = 'juniper';
/** How many of a recap's clips have a thumbnail that fails to load on the shelf, by the creator's login. */
const LOST_THUMBNAILS: Record<string, number> = { pax: 1, marlow: Number.POSITIVE_INFINITY };

function withLostThumbnails(recap: Recap): Recap {
  const lose = (clip: WorldClip) => ({
    ...clip,
    assets: clip.assets.map((asset) => ({ ...asset, thumbnailURL: `/images/lost/${asset.id}.svg` })),
  });
  const count = LOST_THUMBNAILS[recap.channel.login] ?? 0;
  return { ...recap, clips: recap.clips.map((clip, index) => (index < count ? lose(clip) : clip)) };
}

function barItem(world: World, recap: Recap, viewer: WorldUser) {
  const { channel } = recap;
  const story = channel.login === SHOWN_AS_STORY && storiesOf(world).get(channel.id);
  const content = story
    ? { __typename: 'StoryPreview', ...previewOf(story, viewer) }
    : withLostThumbnails(recap);
  return { channel, content };
}

/** The content of a story that tells a recap: its first clip, under the recap's title. */
function storyContentOf({ id, title, clips }: Recap, viewer: WorldUser | null) {
  const [clip] = clips;
  const asset = clip?.assets[0];
  if (!clip || !asset) return null;
  const { value, signature } = issuePlaybackToken(
    { kind: 'clip', id: clip.slug },
    { userId: viewer?.id ?? null },
  );
  const query = new URLSearchParams({ token: value, sig: signature });
  return {
    caption: [{ __typename: 'StoryPlainTextToken', plainText: title ?? clip.title }],
    thumbnailAssetURL: asset.thumbnailURL,
    flattenedAsset: {
      id: `${id}-${asset.id}`,
      thumbnailURL: asset.thumbnailURL,
      renditions: asset.videoQualities.map(({ sourceURL }) => ({ url: `${sourceURL}?${query}` })).reverse(),
    },
    baseLayer: [{ __typename: 'StoryClipBlock', clip }],
  };
}

/** Recaps as the feed shows them: on the shelf, and as their creators' stories. */
export const recapsShelf: Domain = {
  title: 'Recaps in the feed',
  resolvers: {
    Query: {
      announcementsRecapsBar: (_source, _args, { world, viewer }) =>
        viewer && {
          creatorSelfRecap: postedRecapOf(world, viewer),
          items: [...recapsOf(world).values()]
            .filter(({ channel, clips }) => clips.length > 0 && world.follows.get(viewer.id)?.has(channel.id))
            .map((recap) => barItem(world, recap, viewer)),
        },
    },
    StoryPreview: {
      recap({ story }, _args, { world }) {
        const times = postedRecapOf(world, story.creator)?.clips.map(({ createdAt }) => createdAt);
        return times && { clipCount: times.length, latestClipAt: times.sort().at(-1) };
      },
    },
    Story: {
      content({ creator }, _args, { world, viewer }) {
        const recap = postedRecapOf(world, creator);
        return recap && storyContentOf(recap, viewer);
      },
    },
  },
  flags: {
    'pemmaro-discovery-feed-recaps': true,
    'pemmaro-discovery-feed-recaps-shelf': true,
    'pemmaro-recaps-post-stream-promo': 'on',
  },
  thingsToTry: [
    {
      title: 'Recaps in the feed',
      hint: 'The shelf heads Live; four story cards follow further down.',
      before: [['recaps']],
    },
    {
      title: 'Your recap is ready',
      hint: 'The feed offers each new recap once, and stops after you have dismissed three in a row.',
      as: 'orla',
      forget: ['values/recapsPostStreamPromo'],
      before: [['new-recap', { channel: 'orla' }]],
    },
  ],
};
