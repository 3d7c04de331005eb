import { useQuery } from '@apollo/client/react';
import { ALLOWS_FAILED_ENTRIES } from '#app/graphql';
import { CHAT_CHANNEL_POINTS_QUERY, channelPointsVariables } from './model';

/** Reads a channel's points from the cache, or requests them. With `revalidate` a mount requests them anyway. */
export const useChannelPoints = (channelLogin: string | null | undefined, { revalidate = false } = {}) =>
  useQuery(CHAT_CHANNEL_POINTS_QUERY, {
    variables: channelPointsVariables(channelLogin ?? ''),
    skip: !channelLogin,
    fetchPolicy: revalidate ? 'cache-and-network' : 'cache-first',
    nextFetchPolicy: 'cache-first',
    context: ALLOWS_FAILED_ENTRIES,
    // Without the goals or the earn rates, the viewer can still collect points, claim bonuses and redeem rewards. The client asks
    // again for what has failed.
    errorPolicy: 'all',
  });
