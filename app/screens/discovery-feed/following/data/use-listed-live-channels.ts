import { useApolloClient } from '@apollo/client/react';
import { useEffect, useMemo } from 'react';
import { ALLOWS_FAILED_ENTRIES } from '#app/graphql';
import { useFactRead, useKeyedState } from '#app/platform';
import { nextPageCursor } from '#app/screens/shared/media-cards';
import type { FeedRecommendationsContext } from '../../model';
import {
  FURTHER_LIVE_CHANNELS_QUERY,
  type LiveSort,
  liveChannelsOf,
  type SectionsUser,
} from './sections-query';

interface Sections {
  data: { user?: SectionsUser } | undefined;
  loading: boolean;
}

/**
 * The live channels as the service lists them. Those beyond the first page are read after a call of `readAll`, which is
 * undefined if there are none. A refresh brings the first page only, so the others stay until they are read again.
 */
export function useListedLiveChannels(
  { data, loading }: Sections,
  context: FeedRecommendationsContext,
  sort: LiveSort,
) {
  const client = useApolloClient();
  const user = data?.user;
  const listed = useMemo(() => liveChannelsOf(user), [user]);
  const [readsAll, setReadsAll] = useKeyedState(user?.id, false);
  const after = nextPageCursor(user?.followedLiveUsers);
  const read = useFactRead(() =>
    client.query({
      query: FURTHER_LIVE_CHANNELS_QUERY,
      variables: { context, sort, after: after ?? '' },
      fetchPolicy: 'network-only',
      context: ALLOWS_FAILED_ENTRIES,
    }),
  );
  // While another first page loads, this one may belong to another order.
  const isNextWanted = readsAll && !loading && after !== undefined;
  // biome-ignore lint/correctness/useExhaustiveDependencies: each page leads to the next
  useEffect(() => {
    if (!isNextWanted) return;
    read.start();
    return () => void read.stop();
  }, [isNextWanted, after, read]);

  const isPartial = readsAll && after !== undefined;
  const [former, setFormer] = useKeyedState(user?.id, listed);
  if (!isPartial && former !== listed) setFormer(listed);
  const all = useMemo(() => {
    if (!isPartial) return listed;
    const ids = new Set(listed.map(({ id }) => id));
    return [...listed, ...former.filter(({ id }) => !ids.has(id))];
  }, [isPartial, listed, former]);
  return { listed: all, readAll: after === undefined || readsAll ? undefined : () => setReadsAll(true) };
}
