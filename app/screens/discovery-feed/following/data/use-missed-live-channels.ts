import { useQuery } from '@apollo/client/react';
import { useMemo } from 'react';
import { ALLOWS_FAILED_ENTRIES, graphql } from '#app/graphql';
import type { OfflineFollowsWalkState } from '../offline';
import type { LiveChannel } from './sections-query';

const MISSED_LIVE_CHANNELS_QUERY = graphql(`
  query MwebFollowingMissedLiveChannels($ids: [ID!]!) {
    users(ids: $ids) {
      id
      stream {
        ...FollowingLiveStream
      }
    }
  }
`);

const NOTHING: readonly never[] = [];

/**
 * The followed channels that the live list lacks although they are live: they have gone live since it was loaded, or
 * it was full. The list of all follows, which is loaded much later, tells which they are.
 */
export function useMissedLiveChannels(
  listed: readonly LiveChannel[],
  { wholeEdges }: Pick<OfflineFollowsWalkState, 'wholeEdges'>,
) {
  const ids = useMemo(() => {
    const listedIds = new Set(listed.map(({ id }) => id));
    return (wholeEdges ?? []).flatMap((edge) =>
      edge?.node?.stream && !listedIds.has(edge.node.id) ? edge.node.id : [],
    );
  }, [listed, wholeEdges]);
  const { data, previousData, loading } = useQuery(MISSED_LIVE_CHANNELS_QUERY, {
    variables: { ids },
    skip: ids.length === 0,
    fetchPolicy: 'cache-and-network',
    nextFetchPolicy: 'cache-first',
    context: ALLOWS_FAILED_ENTRIES,
  });
  // Another refresh or follow asks for other ids. Until it is answered, those already shown stay.
  const users = (data ?? previousData)?.users;
  const channels = useMemo(() => {
    const wanted = new Set(ids);
    return users?.flatMap((user) => (user?.stream && wanted.has(user.id) ? user : [])) ?? NOTHING;
  }, [users, ids]);
  return { channels, pendingIds: loading ? ids : NOTHING };
}
