import type { Resolvers } from '../../part';
import type { World, WorldClip, WorldGame, WorldUser } from '../../world';
import { isNotInterested } from '../recommendation-feedback';
import { isInSubfeed, type SubfeedAttributes } from '../subfeeds';

interface FeedInput {
  sessionID?: string;
  requestID?: string;
  limit?: number;
  feedLocation?: string;
  feedLocationAttributes?: SubfeedAttributes;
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

/** Live channels, with a place for an ad or a shelf of clips now and then. */
function liveFeed(
  world: World,
  viewer: WorldUser | null,
  isMeant: (game: WorldGame) => boolean,
): FeedEntry[] {
  const clips = [...world.clips.values()].filter(({ game }) => isMeant(game));
  const entries: FeedEntry[] = [];
  // In the order of the fixtures, not by viewers: that one moves while the app turns the pages.
  const live = world
    .channels()
    .filter(
      ({ id, stream }) => stream && isMeant(stream.game) && !isNotInterested(world, viewer, 'CHANNEL', id),
    );
  live.forEach((channel, index) => {
    const isFollowed = viewer && world.follows.get(viewer.id)?.has(channel.id);
    entries.push({
      node: { __typename: 'FeedStream', content: channel.stream },
      explanation: isFollowed ? explain('WATCH_HISTORY', channel, 'Because you watch') : null,
    });
    if (index % 9 === 1) {
      const type = index === 1 ? 'FIRST_FEED' : 'MID_FEED';
      entries.push({
        node: { __typename: 'FeedAd', id: `ad-${index}`, adSessionID: 'ads-1', type },
        explanation: null,
      });
    }
    const items = index % 9 === 5 ? clips.slice(index, index + 4).map((clip) => clipItem(clip).node) : [];
    if (items.length > 0) {
      const shelf = { __typename: 'FeedShelf', headerAccessory: null, items };
      entries.push({ node: shelf, explanation: explain('OTHER', null, 'Clips for you') });
    }
  });
  return entries;
}

export const resolvers: Resolvers = {
  Query: {
    feedItems: (_source, { input }: { input: FeedInput }, { world, viewer }) => {
      const isMeant = (game: WorldGame) =>
        isInSubfeed(game, input.feedLocationAttributes) && !isNotInterested(world, viewer, 'CATEGORY', game.id);
      const items = input.feedLocation?.startsWith('CLIPS')
        ? [...world.clips.values()]
            .filter(({ game }) => isMeant(game))
            .map((clip, index) => clipItem(clip, index % 5 === 4 ? 'CHANNEL_CLIPS' : null))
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
        session: { id: input.sessionID ?? 'feed-1' },
        fallbackCursor: String(end),
        recommendedLimit: 10,
        isEndOfContent: end >= items.length,
        shouldNotDedupe: false,
        watchBehavior: {
          maxStreamWatchSeconds: 120,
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
