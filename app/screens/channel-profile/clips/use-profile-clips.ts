import { useQuery } from '@apollo/client/react';
import { useMemo } from 'react';
import { ALLOWS_FAILED_ENTRIES, KEEPS_PAGES, queryAnew } from '#app/graphql';
import { noop, useLatestRef } from '#app/platform';
import { lastEdgeCursor, nextPageCursor, uniqueNodes } from '#app/screens/shared/media-cards';
import { usePanelRefresh } from '../panel-state';
import {
  CHANNEL_PROFILE_CLIPS_QUERY,
  type ClipsFilters,
  channelProfileClipsCriteria,
  connectionOf,
  mergeClipsPage,
} from './query';

const PAGE_SIZE = 15;

/** The clips that a profile's filters select. Loaded clips stay when a refresh fails. */
export function useProfileClips(
  channelID: string,
  filters: ClipsFilters,
  { isOwn = false, isFocused = false } = {},
) {
  const variables = {
    channelID,
    criteria: channelProfileClipsCriteria({ channelID, ...filters }),
    limit: PAGE_SIZE,
    reacted: filters.view === 'reacted',
    // The viewer's own profile lists their reactions in every channel.
    reactedChannelID: isOwn ? null : channelID,
  };
  const filterKey = JSON.stringify(variables);
  const latestFilterKey = useLatestRef(filterKey);
  const query = useQuery(CHANNEL_PROFILE_CLIPS_QUERY, {
    variables,
    fetchPolicy: 'cache-and-network',
    nextFetchPolicy: 'cache-first',
    context: ALLOWS_FAILED_ENTRIES,
  });
  const { client, data, loading, fetchMore, refetch } = query;
  const connection = connectionOf(data);
  const edges = connection?.edges;
  const hasFurtherPages = (edges?.length ?? 0) > PAGE_SIZE;
  // Viewers create clips and react to them elsewhere, and look for them here.
  const isChangedElsewhere = filters.view === 'reacted' || (isOwn && filters.view === 'created');
  const { refreshing, onRefresh } = usePanelRefresh(query, {
    isFocused,
    hasFurtherPages,
    ...(isChangedElsewhere && {
      maxAgeAfterCoverMs: 0,
      reread: () =>
        queryAnew(client, {
          query: CHANNEL_PROFILE_CLIPS_QUERY,
          variables,
          context: { ...ALLOWS_FAILED_ENTRIES, ...KEEPS_PAGES },
        }),
    }),
  });
  const cursor = nextPageCursor(connection);

  async function fetchNextPage() {
    const response = await fetchMore({
      variables: { cursor },
      // The client offers whichever list is current: another filter or a refresh may have replaced this one.
      updateQuery: (current, { fetchMoreResult }) =>
        latestFilterKey.current === filterKey && lastEdgeCursor(connectionOf(current)?.edges) === cursor
          ? mergeClipsPage(current, fetchMoreResult)
          : current,
    });
    const page = connectionOf(response.data);
    if (!page) throw new Error('The response has no clips');
    return { clips: uniqueNodes(page.edges), hasMore: nextPageCursor(page) !== undefined };
  }

  return {
    filterKey,
    status: connection ? 'ready' : loading ? 'loading' : 'error',
    clips: useMemo(() => uniqueNodes(edges), [edges]),
    fetchNextPage: cursor ? fetchNextPage : undefined,
    refreshing,
    onRefresh,
    retry: () => void refetch().catch(noop),
  } as const;
}
