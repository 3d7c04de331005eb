import { useQuery } from '@apollo/client/react';
import { useMemo } from 'react';
import { WatchStreakMissedStreamState } from '#app/community/channel-points/streaks';
import { ALLOWS_FAILED_ENTRIES, graphql } from '#app/graphql';
import { toPhoneTime, useNow, usePlatform } from '#app/platform';
import {
  BATCH_GET_WATCH_STREAKS_QUERY,
  SUSPENDED_WATCH_STREAKS_QUERY,
  useStreakRecoverySync,
} from '#app/screens/discovery-feed/indicators/streaks';
import { uniqueNodes } from '#app/screens/shared/media-cards';

const CHANNEL_PROFILE_WATCH_STREAK_CLIPS_QUERY = graphql(`
  query ChannelProfileWatchStreakClips($channelID: ID!, $criteria: UserClipsInput!) {
    user(id: $channelID) {
      id
      clips(first: 6, criteria: $criteria) { edges { node { ...BrowseCategoryClipCard } } }
    }
  }
`);

/** The clips of the broadcasts that suspended the viewer's streak here. `expiration` is the time left in ms, if known. */
export function useChannelProfileWatchStreakData(channelID: string) {
  const now = useNow(60_000);
  const { userId } = usePlatform().session;
  const { data: suspended } = useQuery(SUSPENDED_WATCH_STREAKS_QUERY, {
    skip: !userId,
    fetchPolicy: 'cache-first',
    context: ALLOWS_FAILED_ENTRIES,
  });
  const entry = (userId ? suspended : undefined)?.suspendedWatchStreaks?.find(
    ({ state, channel }) => state === WatchStreakMissedStreamState.SUSPENDED && channel?.id === channelID,
  );
  useStreakRecoverySync();
  const broadcastIDs = entry?.broadcastIdentifiers?.flatMap(({ id }) => id || []) ?? [];
  const skip = broadcastIDs.length === 0;
  const { data: streaks } = useQuery(BATCH_GET_WATCH_STREAKS_QUERY, {
    variables: { filter: 'NEEDS_PROGRESS' },
    fetchPolicy: 'cache-first',
    context: ALLOWS_FAILED_ENTRIES,
    skip,
  });
  const { data } = useQuery(CHANNEL_PROFILE_WATCH_STREAK_CLIPS_QUERY, {
    variables: {
      channelID,
      criteria: { broadcastIDs, broadcasterID: channelID, period: 'ALL_TIME', sort: 'CREATED_AT_DESC' },
    },
    fetchPolicy: 'cache-and-network',
    context: ALLOWS_FAILED_ENTRIES,
    skip,
  });
  const connection = skip ? null : data?.user?.clips;
  const streak = streaks?.batchGetWatchStreaks?.find((one) => one?.channel?.id === channelID);
  const left = toPhoneTime(Date.parse(entry?.expiresAt ?? '')) - now;
  return {
    clips: useMemo(() => uniqueNodes(connection?.edges), [connection]),
    streakValue: streak?.value ?? 0,
    expiration: Number.isNaN(left) ? null : Math.max(0, left),
  };
}
