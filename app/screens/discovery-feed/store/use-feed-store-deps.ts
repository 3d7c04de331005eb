import { useApolloClient } from '@apollo/client/react';
import { useMemo } from 'react';
import { graphql, hasAnyErroredPath, hasErroredPath, UNBATCHED } from '#app/graphql';
import { clock, getUniqueID, useLatestRef, usePlatform, useTrack } from '#app/platform';
import { FEED_PLAYER_TYPE } from '#app/player';
import { useReportErrorToSentryAndKavel } from '#app/telemetry';
import { takePreloadedFeed, usePreloadedFeed } from '../cold-start';
import {
  buildFeedAdAttributes,
  buildFeedDataRequestProperties,
  buildFeedDataResponseProperties,
  buildLocation,
  buildPendingImpressions,
  type FeedEdge,
  type FeedRecommendationsContext,
  MWEB_VERTICAL_FEED_ITEMS_QUERY,
  refreshViewerCounts,
  resolveSupportedClipVideoCodecs,
  streamsOfPage,
} from '../model';
import { fetchContinueWatchingSeat } from './continue-watching-seat';
import type { FeedStoreDeps } from './dependencies';
import { fetchRecapCards } from './recap-cards';

export const DEEP_LINKED_CLIP_QUERY = graphql(`
  query DeepLinkedClip($slug: ID!, $supportedCodecs: [VideoCodec!] = [AVC, HEVC]) {
    clip(slug: $slug) {
      ...FeedClipContentFragment
    }
  }
`);

const CHANNEL_STREAM_QUERY = graphql(`
  query FeedChannelStream($channelID: ID!, $platform: String!, $playerType: String!) {
    user(id: $channelID) {
      id
      stream {
        ...FeedStreamContentFragment
      }
    }
  }
`);

const gatePathsOf = (...item: string[]) => [
  [...item, 'contentClassificationLabelPolicyProperties'],
  [...item, 'broadcaster', 'adProperties'],
];
/** What tells who may see a linked item, which plays at once. If it failed, that isn't known. */
const CLIP_GATE_PATHS = gatePathsOf('clip');
const STREAM_GATE_PATHS = gatePathsOf('user', 'stream');

/** Whether nothing is left of several cards. A single one may always fail, and the next page has others. */
function hasLostCards(edges: readonly FeedEdge[]): boolean {
  const contents = edges.flatMap(({ node }) => (!node ? null : 'content' in node ? node.content : []));
  return contents.length > 1 && !contents.some(Boolean);
}

/** How many sessions of earlier filters are kept, in case the viewer returns to them. */
const MAX_INACTIVE_SESSIONS = 4;

/** The feed store's network and analytics dependencies. */
export function useFeedStoreDeps(recsContext: FeedRecommendationsContext): FeedStoreDeps {
  const client = useApolloClient();
  const { flags, session } = usePlatform();
  const track = useTrack();
  const reportError = useReportErrorToSentryAndKavel();
  const preloadedFeed = usePreloadedFeed();
  const viewer = useLatestRef(session);

  return useMemo<FeedStoreDeps>(
    () => ({
      async query(variables) {
        const { data, error } = await client.query({
          query: MWEB_VERTICAL_FEED_ITEMS_QUERY,
          variables,
          // The store keeps the items; the cache would merge two edges with the same id.
          fetchPolicy: 'no-cache',
          errorPolicy: 'all',
          context: UNBATCHED,
        });
        const { feedItems } = data ?? {};
        // A first page whose cards have all failed would show that there is nothing to watch. Later ones are skipped.
        const isLost =
          !feedItems?.edges || (!variables.input.fallbackCursor && hasLostCards(feedItems.edges));
        const isIncomplete = feedItems
          ? isLost && hasErroredPath(error, ['feedItems', 'edges'])
          : error !== undefined;
        if (isIncomplete) throw error;
        if (feedItems) refreshViewerCounts(client, streamsOfPage(feedItems));
        return { feedItems: feedItems ?? null };
      },
      track({ sessionID, requestID, feedLocation, phase, status = 'fail' }) {
        // Names the page as the items' own events do: Live is the list that scrolls freely.
        const itemPage = buildLocation(feedLocation, null, feedLocation === 'LIVE');
        const about = [sessionID, requestID, itemPage] as const;
        if (phase === 'request') {
          track('feed_data_request', buildFeedDataRequestProperties(...about));
        } else {
          track('feed_data_response', buildFeedDataResponseProperties(...about, status));
        }
      },
      createId: getUniqueID,
      createAdAttributes: () => buildFeedAdAttributes(true),
      now: () => clock().now(),
      getRecommendationsContext: () => recsContext,
      getSupportedClipVideoCodecs: () => resolveSupportedClipVideoCodecs(flags),
      buildPendingInteractions: (edges) =>
        buildPendingImpressions(edges, new Date(clock().now()).toISOString()),
      async fetchLinkedClip(slug): Promise<FeedEdge | null> {
        async function read() {
          const { data, error } = await client.query({
            query: DEEP_LINKED_CLIP_QUERY,
            variables: { slug, supportedCodecs: resolveSupportedClipVideoCodecs(flags)?.slice() },
            fetchPolicy: 'no-cache',
            // As with the feed's own items, most failed fields must not cost the clip.
            errorPolicy: 'all',
          });
          const content = data?.clip;
          const hasFailed = content ? hasAnyErroredPath(error, CLIP_GATE_PATHS) : error !== undefined;
          return { content, hasFailed };
        }
        const first = await read();
        // Without its clip, a link opens another one.
        const { content, hasFailed } = first.hasFailed ? await read() : first;
        if (!content || hasFailed) return null;
        return {
          id: `deeplink:${content.id}`,
          cursor: null,
          node: { __typename: 'FeedClip', clickDestination: null, content },
        };
      },
      async fetchStream(channelID): Promise<FeedEdge | null> {
        const { data, error } = await client.query({
          query: CHANNEL_STREAM_QUERY,
          variables: { channelID, platform: recsContext.platform, playerType: FEED_PLAYER_TYPE },
          fetchPolicy: 'no-cache',
          errorPolicy: 'all',
          context: UNBATCHED,
        });
        const content = data?.user?.stream;
        return content && !hasAnyErroredPath(error, STREAM_GATE_PATHS)
          ? { id: `channel:${channelID}`, cursor: null, node: { __typename: 'FeedStream', content } }
          : null;
      },
      fetchRecaps: async () => (viewer.current.isLoggedIn ? fetchRecapCards(client, flags) : []),
      fetchSeatedEdge: async () =>
        viewer.current.isLoggedIn ? fetchContinueWatchingSeat(client, flags, reportError) : null,
      awaitHostPreload: async () => takePreloadedFeed(preloadedFeed, viewer.current),
      maxInactiveSessions: MAX_INACTIVE_SESSIONS,
    }),
    [client, track, flags, reportError, recsContext, preloadedFeed, viewer],
  );
}
