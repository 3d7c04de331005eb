import type { ApolloClient } from '@apollo/client';
import { type AnalyticsClient, type AnalyticsPage, type Logger, noop, type ReportError } from '#app/platform';
import { fireVideoEnd, type VideoEndValues } from '#app/player';
import { MWEB_REPORT_FEED_INTERACTIONS_MUTATION } from '#app/portal/report/feedback';
import {
  createFeedInteractionInput,
  type FeedInteractionItem,
  type FeedInteractionParams,
  type FeedLocationSwitch,
  type FeedWatch,
  InteractionBatcher,
  reportGqlFailure,
  type SharePlatform,
} from '#app/telemetry';
import type { FeedRecommendationsContext } from '../model';

type AboutItem = (item: FeedInteractionItem) => void;
type AboutChannel = (item: FeedInteractionItem, channelID: string) => void;

/** Reports the viewer's interactions with feed items, for recommendations. Never throws. */
export interface FeedInteractionReporter {
  reportImpression: AboutItem;
  reportWatch(item: FeedInteractionItem, watch: FeedWatch): void;
  reportPause(item: FeedInteractionItem, seconds: number): void;
  reportUnpause(item: FeedInteractionItem, seconds: number): void;
  reportCompletion: AboutItem;
  reportNavLivestream: AboutChannel;
  reportNavChannel: AboutChannel;
  reportFollow: AboutChannel;
  reportUnfollow: AboutChannel;
  reportLike: AboutItem;
  reportUnlike: AboutItem;
  reportDislike: AboutItem;
  reportUndislike: AboutItem;
  reportReport: AboutChannel;
  reportBlock: AboutChannel;
  reportNotInterested(item: FeedInteractionItem, about: { channelID?: string; categoryID?: string }): void;
  reportShare(item: FeedInteractionItem, platform: SharePlatform): void;
  reportEnableNotification: AboutChannel;
  reportDisableNotification: AboutChannel;
  reportSwitchLocation(change: FeedLocationSwitch): void;
  /** Tracked as an analytics event, not sent to the service with the interactions. `page` is where the view began. */
  reportVideoEnd(values: VideoEndValues, page?: AnalyticsPage): void;
  flush(): Promise<void>;
  destroy(): void;
}

type Add = (params: FeedInteractionParams) => void;

const operations = (
  add: Add,
  reportVideoEnd: FeedInteractionReporter['reportVideoEnd'],
): Omit<FeedInteractionReporter, 'flush' | 'destroy'> => ({
  reportImpression: (item) => add({ interactionType: 'FEED_IMPRESSION', item }),
  reportWatch: (item, watch) => add({ interactionType: 'FEED_WATCH', item, ...watch }),
  reportPause: (item, contentOffset) => add({ interactionType: 'FEED_PAUSE', item, contentOffset }),
  reportUnpause: (item, contentOffset) => add({ interactionType: 'FEED_UNPAUSE', item, contentOffset }),
  reportCompletion: (item) => add({ interactionType: 'FEED_COMPLETION', item }),
  reportNavLivestream: (item, channelID) => add({ interactionType: 'FEED_NAV_LIVESTREAM', item, channelID }),
  reportNavChannel: (item, channelID) => add({ interactionType: 'FEED_NAV_CHANNEL', item, channelID }),
  reportFollow: (item, channelID) => add({ interactionType: 'FEED_FOLLOW', item, channelID }),
  reportUnfollow: (item, channelID) => add({ interactionType: 'FEED_UNFOLLOW', item, channelID }),
  reportLike: (item) => add({ interactionType: 'FEED_LIKE', item }),
  reportUnlike: (item) => add({ interactionType: 'FEED_UNLIKE', item }),
  reportDislike: (item) => add({ interactionType: 'FEED_DISLIKE', item }),
  reportUndislike: (item) => add({ interactionType: 'FEED_UNDISLIKE', item }),
  reportReport: (item, channelID) => add({ interactionType: 'FEED_REPORT', item, channelID }),
  reportBlock: (item, channelID) => add({ interactionType: 'FEED_BLOCK', item, channelID }),
  reportNotInterested: (item, about) => add({ interactionType: 'FEED_NOT_INTERESTED', item, ...about }),
  reportShare: (item, platform) => add({ interactionType: 'FEED_SHARE', item, platform }),
  reportEnableNotification: (item, channelID) =>
    add({ interactionType: 'FEED_ENABLE_NOTIFICATION', item, channelID }),
  reportDisableNotification: (item, channelID) =>
    add({ interactionType: 'FEED_DISABLE_NOTIFICATION', item, channelID }),
  reportSwitchLocation: (change) => add({ interactionType: 'FEED_SWITCH_LOCATION', ...change }),
  reportVideoEnd,
});

export const NOOP_FEED_REPORTER: FeedInteractionReporter = {
  ...operations(noop, noop),
  flush: () => Promise.resolve(),
  destroy() {},
};

/** The feed that an interaction took place in. */
interface InteractionFeed {
  feedLocation: string;
  sessionID: string;
}

export interface FeedReporterOptions {
  client: ApolloClient;
  /** The feed that the viewer sees. None once its sessions are gone, which is before its last items report. */
  getFeed(): InteractionFeed | undefined;
  /** Read when a batch is sent: the context gains the country some time after the start. */
  getContext(): FeedRecommendationsContext;
  getToken(): string | null | undefined;
  /** Whether the feed is a signed-in viewer's. The last reports come when the token is gone. */
  isLoggedIn?(): boolean;
  track: AnalyticsClient['track'];
  logger?: Logger;
  reportError?: ReportError;
}

export function createFeedInteractionReporter(options: FeedReporterOptions): FeedInteractionReporter {
  const { client, getFeed, getContext, getToken, isLoggedIn, track, logger, reportError } = options;
  // A batch names one feed and goes out under one login, so each pair has a batcher of its own.
  const batchers = new Map<string, InteractionBatcher>();
  /** The feed in which each item was last shown. When the viewer's leaving it is reported, another may already show. */
  const feedOfItem = new Map<string, InteractionFeed>();
  let lastFeed: InteractionFeed | undefined;

  function feedOf(params: FeedInteractionParams): InteractionFeed {
    lastFeed = getFeed() ?? lastFeed;
    if (!lastFeed) throw new Error('No feed has been shown');
    if (params.interactionType === 'FEED_SWITCH_LOCATION') return lastFeed;
    const item = `${params.item.type}:${params.item.id}`;
    const feed = (params.interactionType !== 'FEED_IMPRESSION' && feedOfItem.get(item)) || lastFeed;
    feedOfItem.set(item, feed);
    return feed;
  }

  const createBatcher = (feed: InteractionFeed, token: string | null | undefined) =>
    new InteractionBatcher({
      async onFlush(interactions) {
        // After a logout they would count as nobody's, or as the next viewer's.
        if (token && token !== getToken()) return interactions.map(({ interactionID }) => interactionID);
        const { data } = await client.mutate({
          mutation: MWEB_REPORT_FEED_INTERACTIONS_MUTATION,
          variables: { input: { context: getContext(), ...feed, interactions } },
          fetchPolicy: 'no-cache',
        });
        return data?.reportFeedInteractions?.interactions?.map(({ id }) => id) ?? [];
      },
      logger,
      reportError: (error) =>
        reportError &&
        reportGqlFailure(reportError, error, {
          operation: 'MwebVerticalFeed_ReportFeedInteractions',
          surface: 'feed',
          level: 'warning',
        }),
    });

  const add: Add = (params) => {
    try {
      const token = getToken();
      // Without the token, the service would take the interaction for a signed-out viewer's.
      if (!token && isLoggedIn?.()) return;
      const interaction = createFeedInteractionInput(params);
      const feed = feedOf(params);
      const key = `${feed.feedLocation} ${feed.sessionID} ${token}`;
      const batcher = batchers.get(key) ?? createBatcher(feed, token);
      batchers.set(key, batcher);
      // A breakpoint's report can wait: the one on leaving has the total anyway.
      const isPatient = params.interactionType === 'FEED_WATCH' && params.reason === 'INTERVAL';
      batcher.add(interaction, { isPatient });
    } catch (error) {
      logger?.log('warn', 'Feed interaction dropped', error);
    }
  };
  return {
    ...operations(add, (values, page) =>
      fireVideoEnd((event, properties) => track(event, { ...properties, ...page }), values),
    ),
    async flush() {
      await Promise.all([...batchers.values()].map((batcher) => batcher.flush()));
    },
    destroy() {
      for (const batcher of batchers.values()) void batcher.destroy();
    },
  };
}
