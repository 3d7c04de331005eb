import { send } from '../../http';
import type { Domain } from '../../part';
import { clipBySlug, perWorld, type World, type WorldClip, type WorldUser } from '../../world';
import { hashOf } from '../../world/random';

/** The global emote that shows each reaction. */
const EMOTE_IDS = { LIKE: '35', LOVE: '27', LAUGH: '25', HYPE: '37', SAD: '31', PRAISE: '33' };
type ReactionType = keyof typeof EMOTE_IDS;
const TYPES = Object.keys(EMOTE_IDS) as ReactionType[];

/** The most that the crowd has given a clip of each reaction. */
const CROWD_LIMITS: Record<ReactionType, number> = {
  LIKE: 240,
  LOVE: 90,
  LAUGH: 120,
  HYPE: 40,
  SAD: 6,
  PRAISE: 1,
};

const SELECTED_LIKE = `<svg xmlns="http://www.w3.org/2000/svg" width="96" height="96" viewBox="0 0 24 24"><linearGradient id="g" x2="1" y2="1"><stop stop-color="#e0b3ff"/><stop offset="1" stop-color="#8a4dff"/></linearGradient><path fill="url(#g)" d="M2 11a1 1 0 0 1 1-1h3v11H3a1 1 0 0 1-1-1zm6-1 3.5-7.5A3 3 0 0 1 14.5 6L14 9h5.5a2.5 2.5 0 0 1 2.4 3l-1.4 6.6a3 3 0 0 1-3 2.4H8z"/></svg>`;

/** Reactions by clip slug, then by viewer id. */
const reactionsByClip = perWorld(() => new Map<string, Map<string, ReactionType>>());

function reactionsTo(world: World, slug: string): Map<string, ReactionType> {
  const reactions = reactionsByClip(world).get(slug) ?? new Map<string, ReactionType>();
  reactionsByClip(world).set(slug, reactions);
  return reactions;
}

/** The clips that a viewer has reacted to, newest first. */
export const clipsReactedToBy = (world: World, viewer: WorldUser): WorldClip[] =>
  [...world.clips.values()]
    .filter(({ slug }) => reactionsByClip(world).get(slug)?.has(viewer.id))
    .sort((a, b) => b.createdAt.localeCompare(a.createdAt));

const reactionOf = (world: World, type: ReactionType) => ({
  type,
  asset: world.emotes.find(({ id }) => id === EMOTE_IDS[type]),
});

function totalsOf(world: World, slug: string) {
  const given = [...reactionsTo(world, slug).values()];
  const totalBreakdown = TYPES.map((type) => ({
    reaction: reactionOf(world, type),
    count: (hashOf(slug + type) % CROWD_LIMITS[type]) + given.filter((one) => one === type).length,
  })).filter(({ count }) => count > 0);
  const totalCount = totalBreakdown.reduce((sum, { count }) => sum + count, 0);
  return { id: slug, type: 'CLIP', totalCount, totalBreakdown };
}

interface ContentKey {
  contentID: string;
}

/** Sets a viewer's one reaction to a clip; without `reactionType` it is removed. */
function react(
  world: World,
  viewer: WorldUser | null,
  { contentID, channelID, reactionType }: ContentKey & { channelID: string; reactionType?: ReactionType },
) {
  if (!viewer) throw new Error('unauthenticated');
  const clip = clipBySlug(world, contentID);
  if (clip?.broadcaster.id !== channelID) return { error: { code: 'CONTENT_NOT_FOUND' } };
  if (!reactionType) reactionsTo(world, contentID).delete(viewer.id);
  else if (TYPES.includes(reactionType)) reactionsTo(world, contentID).set(viewer.id, reactionType);
  else return { error: { code: 'INVALID_REACTION' } };
  return { error: null };
}

export const clipReactions: Domain = {
  title: 'Clip reactions',
  resolvers: {
    Query: {
      availableReactionsByContentType: (_source, _args, { world }) => ({
        reactions: TYPES.map((type) => reactionOf(world, type)),
      }),
      aggregateReactionsBreakdownByContentKeys: (_source, { contentKeys }, { world }) => ({
        totals: contentKeys.map(({ contentID }: ContentKey) => totalsOf(world, contentID)),
      }),
      currentReactionsByContentKeys: (_source, { contentKeys }, { world, viewer }) => ({
        reactions: contentKeys.map(({ contentID }: ContentKey) => {
          const type = viewer && reactionsTo(world, contentID).get(viewer.id);
          return type ? { id: contentID, type: 'CLIP', reaction: reactionOf(world, type) } : null;
        }),
      }),
    },
    Mutation: {
      updateReactionByContentKey: (_source, { input }, { world, viewer }) => react(world, viewer, input),
      removeReactionByContentKey: (_source, { input }, { world, viewer }) => react(world, viewer, input),
    },
  },
  pages: {
    '/dravenne-static-assets/like-purple-gradient@3x.png': ({ response }) =>
      send(response, 200, 'image/svg+xml', SELECTED_LIKE),
  },
  thingsToTry: [
    { title: 'React to a clip', hint: 'Double tap to like, or tap the thumb.', path: '/?tab=clips' },
    {
      title: 'A reaction fails',
      hint: 'Double tap: the like shows, then is taken back.',
      path: '/?tab=clips',
      before: [
        [
          'next-answer',
          { operation: 'updateReactionByContentKey', error: 'service error', delay: 800, times: 2 },
        ],
      ],
    },
  ],
};
