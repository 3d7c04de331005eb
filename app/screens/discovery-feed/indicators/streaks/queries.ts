/*
 * Holds the two watch streak queries, a fetch that bypasses the cache for the counts, and a cache
 * edit for the suspended streaks. The counts live in the indicator store, whereas the suspended
 * streaks are read from Apollo's cache, which is why a recovery is written there.
 */
import type { ApolloCache, ApolloClient } from '@apollo/client';
import { graphql } from '#app/graphql';

export const BATCH_GET_WATCH_STREAKS_QUERY = graphql(`
  query BatchGetWatchStreaks($filter: WatchStreakFilter) {
    batchGetWatchStreaks(filter: $filter) {
      channel {
        id
      }
      value
    }
  }
`);

export const SUSPENDED_WATCH_STREAKS_QUERY = graphql(`
  query SuspendedWatchStreaks {
    suspendedWatchStreaks {
      ...WatchStreakMissedStream
    }
  }
`);

export async function fetchBatchWatchStreaks(client: ApolloClient) {
  // With `errorPolicy: 'none'` a GraphQL error rejects, so the store's `catch` can report it and
  // allow another try.
  const { data } = await client.query({
    query: BATCH_GET_WATCH_STREAKS_QUERY,
    variables: { filter: 'NEEDS_PROGRESS' },
    fetchPolicy: 'no-cache',
    errorPolicy: 'none',
    // A reset must not receive the response to an earlier request.
    context: { queryDeduplication: false },
  });
  return data?.batchGetWatchStreaks ?? null;
}

export type WatchStreaks = Awaited<ReturnType<typeof fetchBatchWatchStreaks>>;

/** Marks a channel's suspended streaks as saved in the cache, for every screen that reads them. */
export function markStreakRecovered(cache: ApolloCache, channelId: string): void {
  cache.updateQuery({ query: SUSPENDED_WATCH_STREAKS_QUERY }, (data) => {
    const streaks = data?.suspendedWatchStreaks;
    // Returning undefined leaves the cache as it is, both when the query was never loaded and when
    // the channel has no streak in it.
    if (!streaks?.some(({ channel }) => channel?.id === channelId)) return undefined;
    return {
      ...data,
      suspendedWatchStreaks: streaks.map((streak) =>
        streak.channel?.id === channelId
          ? { ...streak, state: 'RECOVERED' as const, expiresAt: null }
          : streak,
      ),
    };
  });
}
