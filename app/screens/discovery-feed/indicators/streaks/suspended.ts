import { useApolloClient, useQuery } from '@apollo/client/react';
import { useMemo } from 'react';
import { usePlatform } from '#app/platform';
import {
  eventsOf,
  type StreakRecoveredMessage,
  streakRecovery,
  useCachedFact,
  usePubsubTopicOptional,
} from '#app/pubsub';
import { markStreakRecovered, SUSPENDED_WATCH_STREAKS_QUERY } from './queries';

/** Finds the broadcasts that the viewer missed, and can still watch to save a streak. */
export function useGetAllSuspendedWatchStreakBroadcasts(enabled: boolean) {
  const { data } = useQuery(SUSPENDED_WATCH_STREAKS_QUERY, { skip: !enabled, fetchPolicy: 'cache-first' });
  const streaks = enabled ? data?.suspendedWatchStreaks : undefined;
  return useMemo(() => {
    const missed = new Set(
      streaks
        ?.filter(({ state }) => state === 'SUSPENDED')
        .flatMap(({ broadcastIdentifiers }) => broadcastIdentifiers?.map(({ id }) => id) ?? []),
    );
    return { isBroadcastEligible: (id: string | null | undefined) => !!id && missed.has(id) };
  }, [streaks]);
}

export function useOnStreakRecovered(onRecovered: (data: StreakRecoveredMessage['data']) => void): void {
  const { userId } = usePlatform().session;
  usePubsubTopicOptional(eventsOf(streakRecovery(userId)), ({ data }) => onRecovered(data));
}

/** Keeps the cached suspended streaks current. Each screen that shows them mounts it: a streak is saved anywhere. */
export function useStreakRecoverySync(): void {
  const client = useApolloClient();
  const { userId } = usePlatform().session;
  useCachedFact(streakRecovery(userId), {
    fold: ({ data }) => markStreakRecovered(client.cache, data.channel_id),
    query: SUSPENDED_WATCH_STREAKS_QUERY,
    newStreamOf: null,
  });
}
