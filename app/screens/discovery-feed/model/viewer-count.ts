import type { ApolloClient } from '@apollo/client';
import { useFragment } from '@apollo/client/react';
import { graphql } from '#app/graphql';
import { isRecord } from '#app/platform';
import type { FeedItemsPage } from './items-query';

const STREAM_VIEWER_COUNTS_FRAGMENT = graphql(`
  fragment StreamViewerCounts on Stream {
    id
    viewersCount
    collaborationViewersCount
    costreamDetails {
      role
      totalViewersCount
    }
  }
`);

interface Counts {
  viewersCount?: number | null;
  /** The viewers of all channels that stream together. */
  collaborationViewersCount?: number | null;
  costreamDetails?: { role?: string | null; totalViewersCount?: number | null } | null;
}

type CountedStream = Counts & { id: string };

/** The viewer count that a live card shows. Only a co-stream's organiser shows the combined count. */
export function getDisplayViewerCount({
  viewersCount,
  collaborationViewersCount,
  costreamDetails,
}: Counts): number {
  const total = costreamDetails?.role === 'ORGANIZER' ? costreamDetails.totalViewersCount : null;
  return total ?? collaborationViewersCount ?? viewersCount ?? 0;
}

/**
 * The viewer count to show for a stream, by the latest response that had one. Cards that keep a response of their own
 * would otherwise disagree with each other, and with what the theatre has loaded since.
 */
export function useViewerCount(stream: CountedStream | null | undefined): number {
  const { data } = useFragment({
    fragment: STREAM_VIEWER_COUNTS_FRAGMENT,
    from: stream ? { __typename: 'Stream', id: stream.id } : null,
  });
  // Another query may have cached some of these fields only.
  const costreamDetails = data.costreamDetails && { ...stream?.costreamDetails, ...data.costreamDetails };
  return getDisplayViewerCount({ ...stream, ...data, ...(costreamDetails && { costreamDetails }) });
}

/** Brings the counts that the cache has up to date with a response that isn't cached. */
export function refreshViewerCounts({ cache }: ApolloClient, streams: readonly CountedStream[]): void {
  cache.batch({
    update() {
      for (const { id, viewersCount, collaborationViewersCount, costreamDetails } of streams) {
        const counts = { viewersCount, collaborationViewersCount, costreamDetails };
        const fields = Object.entries(counts).flatMap(([name, count]) =>
          count === undefined
            ? []
            : [
                [
                  name,
                  (cached: unknown) =>
                    isRecord(cached) && isRecord(count) ? { ...cached, ...count } : count,
                ],
              ],
        );
        cache.modify({
          id: cache.identify({ __typename: 'Stream', id }),
          fields: Object.fromEntries(fields),
        });
      }
    },
  });
}

/** The live streams of a page, those on its shelves included. */
export const streamsOfPage = ({ edges }: FeedItemsPage): CountedStream[] =>
  (edges ?? [])
    .flatMap(({ node }) => (node?.__typename === 'FeedShelf' ? (node.items ?? []) : (node ?? [])))
    .flatMap((item) => (item.__typename === 'FeedStream' && item.content) || []);
