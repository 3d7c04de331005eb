import type { Resolvers } from '../../part';
import {
  clipBySlug,
  perWorld,
  type World,
  type WorldClip,
  type WorldGame,
  type WorldUser,
} from '../../world';
import { hasAdsBesideShelves, reserveAdSlot } from '../ads';
import { asksForAge } from '../age-verification';
import { recapsOf } from '../recaps';
import { isNotInterested } from '../recommendation-feedback';
import { isInSubfeed, type SubfeedAttributes } from '../subfeeds';

interface FeedInput {
  sessionID?: string;
  requestID?: string;
  limit?: number;
  feedLocation?: string;
  feedLocationAttributes?: SubfeedAttributes & { seedClipSlug?: string };
  fallbackCursor?: string;
}

interface FeedEntry {
  node: Record<string, unknown>;
  explanation: ReturnType<typeof explain> | null;
}

const words = (text: string) => ({ __typename: 'TextToken', text, hasEmphasis: false });

const explain = (kind: string, subject: WorldUser | null, text: string) => ({
  kind,
  variant: 'fixture',
  subject,
  lines: [
    {
      slot: 'HEADING',
      fallbackLocalizedText: subject ? `${text} ${subject.displayName}` : text,
      tokens: subject ? [words(`${text} `), subject] : [words(text)],
    },
  ],
});

const clipItem = (clip: WorldClip, clickDestination: string | null = null): FeedEntry => ({
  node: { __typename: 'FeedClip', clickDestination, content: clip },
  explanation: null,
});

const shelf = (items: Pick<FeedEntry, 'node'>[], explanation: FeedEntry['explanation']): FeedEntry[] =>
  items.length > 0
    ? [
        {
          node: { __typename: 'FeedShelf', headerAccessory: null, items: items.map(({ node }) => node) },
          explanation,
        },
      ]
    : [];

function adSlot(world: World, type: 'FIRST_FEED' | 'MID_FEED'): FeedEntry[] {
  const node = reserveAdSlot(world, type);
  return node ? [{ node, explanation: null }] : [];
}

/** How long a card plays before its preview ends. */
export const watchLimitOf = perWorld(() => ({ seconds: 120 }));

/** Whether the clips feed also has live channels. */
export const clipsMixOf = perWorld(() => ({ hasLive: false }));

/** The seed clip of each session. Only the first request names it, and later pages must keep to that order. */
const seedsBySession = perWorld(() => new Map<string, string>());

/** The clips that may play unasked. */
const clipsOpenTo = (world: World, viewer: WorldUser | null): WorldClip[] =>
  [...world.clips.values()].filter((clip) => !asksForAge(world, viewer, clip.broadcaster, clip));

/** The channels whose stream may play unasked. */
const liveOpenTo = (world: World, viewer: WorldUser | null): WorldUser[] =>
  world.channels().filter((channel) => channel.stream && !asksForAge(world, viewer, channel, channel.stream));

/** All clips for the viewer; those of the seed clip's category come first. */
function clipsFor(
  world: World,
  viewer: WorldUser | null,
  sessionId: string,
  seedClipSlug: string | undefined,
): WorldClip[] {
  if (seedClipSlug) seedsBySession(world).set(sessionId, seedClipSlug);
  const game = clipBySlug(world, seedsBySession(world).get(sessionId))?.game;
  return clipsOpenTo(world, viewer).sort((a, b) => Number(b.game === game) - Number(a.game === game));
}

/** The live channel that follows every third clip, while the control `live-in-clips` is on. */
function liveAmongClips(
  world: World,
  viewer: WorldUser | null,
  clipIndex: number,
  isMeant: (game: WorldGame) => boolean,
): FeedEntry[] {
  if (!clipsMixOf(world).hasLive || clipIndex % 3 !== 0) return [];
  const live = liveOpenTo(world, viewer).flatMap(({ stream }) =>
    stream && isMeant(stream.game) ? [stream] : [],
  );
  const content = live[clipIndex / 3];
  return content ? [{ node: { __typename: 'FeedStream', content }, explanation: null }] : [];
}

/** A channel of the same category that the viewer follows, as the reason to recommend one that they don't. */
function watchedLike(world: World, viewer: WorldUser, channel: WorldUser): WorldUser | undefined {
  const follows = world.follows.get(viewer.id);
  if (follows?.has(channel.id)) return undefined;
  return world
    .channels()
    .find(
      ({ id, broadcastSettings }) => follows?.has(id) && broadcastSettings?.game === channel.stream?.game,
    );
}

/** Live channels, with a place for an ad or a shelf now and then. */
function liveFeed(
  world: World,
  viewer: WorldUser | null,
  isMeant: (game: WorldGame) => boolean,
): FeedEntry[] {
  const clips = clipsOpenTo(world, viewer).filter(({ game }) => isMeant(game));
  const entries: FeedEntry[] = [];
  // In the order of the fixtures: an order by viewers would change while the app loads page after page.
  const live = liveOpenTo(world, viewer).filter(
    ({ id, stream, isLocal }) =>
      stream && !isLocal && isMeant(stream.game) && !isNotInterested(world, viewer, 'CHANNEL', id),
  );
  live.forEach((channel, index) => {
    const reason = viewer && watchedLike(world, viewer, channel);
    entries.push({
      node: { __typename: 'FeedStream', content: channel.stream },
      explanation: reason ? explain('WATCH_HISTORY', reason, 'Because you watch') : null,
    });
    if (index % 9 === 1) entries.push(...adSlot(world, index === 1 ? 'FIRST_FEED' : 'MID_FEED'));
    // The app takes the recap row only from its first page, which has five items.
    if (index === 2 && recapsOf(world).size > 0)
      entries.push({ node: { __typename: 'FeedRecap', id: 'recaps' }, explanation: null });
    if (index % 9 === 5) {
      const items = clips
        .slice(index - 5)
        .filter((_clip, place) => place % 3 === 0)
        .slice(0, 5)
        .map((clip, place) => clipItem(clip, place === 4 ? 'CHANNEL_CLIPS' : null));
      entries.push(...shelf(items, explain('OTHER', null, 'Clips for you')));
    }
    if (hasAdsBesideShelves(world) && (index === 2 || index % 9 === 5))
      entries.push(...adSlot(world, 'MID_FEED'));
    if (index === 7) {
      const items = live
        .slice(-4)
        .map(({ stream }) => ({ node: { __typename: 'FeedStream', content: stream } }));
      entries.push(...shelf(items, explain('SOCIAL_PROOF', channel, 'Popular with fans of')));
    }
  });
  return entries;
}

export const resolvers: Resolvers = {
  Query: {
    feedItems: (_source, { input }: { input: FeedInput }, { world, viewer }) => {
      const isMeant = (game: WorldGame) =>
        isInSubfeed(game, input.feedLocationAttributes) &&
        !isNotInterested(world, viewer, 'CATEGORY', game.id);
      const sessionId = input.sessionID ?? 'feed-1';
      const items = input.feedLocation?.startsWith('CLIPS')
        ? clipsFor(world, viewer, sessionId, input.feedLocationAttributes?.seedClipSlug)
            .filter(({ game }) => isMeant(game))
            .flatMap((clip, index) => [
              clipItem(clip, index % 5 === 4 ? 'CHANNEL_CLIPS' : null),
              ...(index % 9 === 2 ? adSlot(world, 'MID_FEED') : []),
              ...liveAmongClips(world, viewer, index, isMeant),
            ])
        : liveFeed(world, viewer, isMeant);
      const start = Number(input.fallbackCursor ?? 0);
      const end = start + (input.limit ?? 10);
      return {
        edges: items.slice(start, end).map((item, index) => {
          const rank = start + index + 1;
          // Names the recommendation: request, group, model, rank.
          return {
            ...item,
            id: `${input.requestID ?? 'r'}:g${rank}:MF|fixture:RK|${rank}`,
            cursor: String(rank),
          };
        }),
        session: { id: sessionId },
        fallbackCursor: String(end),
        recommendedLimit: 10,
        isEndOfContent: end >= items.length,
        shouldNotDedupe: false,
        watchBehavior: {
          maxStreamWatchSeconds: watchLimitOf(world).seconds,
          watchFireBehavior: { __typename: 'WatchFireIntervals', watchInteractionIntervals: [3, 10, 30] },
        },
      };
    },
  },
  Mutation: {
    reportFeedInteractions: (
      _source,
      { input }: { input: { interactions?: { interactionID: string }[] } },
    ) => ({
      interactions: input.interactions?.map(({ interactionID }) => ({ id: interactionID })),
      isFetchNeeded: false,
    }),
  },
};
