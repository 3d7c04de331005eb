import { useQuery } from '@apollo/client/react';
import { useCallback, useMemo } from 'react';
import { ALLOWS_FAILED_ENTRIES, graphql, useAnsweredAt } from '#app/graphql';
import { useIsInFront, useStaleRefresh } from '#app/platform';
import {
  type CategoryKey,
  categoryGameVariables,
  firstPageFailure,
  nextPageCursor,
  readPastEmptyPages,
  uniqueNodes,
  useRefreshControlState,
} from '#app/screens/shared/media-cards';
import type { ClipCard, ClipsList } from '#app/screens/shared/media-cards/clips';
import { useIsBlocked } from '../category';
import type { ClipsPeriod } from '../filters';

/** Clips in a page: a multiple of three, four and six, so that its last row is full. */
const PAGE_SIZE = 24;

const BROWSE_CATEGORY_CLIPS_QUERY = graphql(`
  query BrowseCategoryClips($id: ID, $name: String, $slug: String, $limit: Int!, $cursor: Cursor, $period: ClipsPeriod) {
    game(id: $id, name: $name, slug: $slug) {
      id
      clips(first: $limit, after: $cursor, criteria: { period: $period }) {
        edges { cursor node { ...BrowseCategoryClipCard } }
        pageInfo { hasNextPage }
      }
    }
  }
`);

export interface CategoryClips extends ClipsList {
  initialLoading: boolean;
  failure: unknown;
}

/** A category's most viewed clips of a period; no request without one. `onError` reports a failed refresh. */
export function useCategoryClips(
  categoryKey: CategoryKey,
  period: ClipsPeriod | undefined,
  onError: () => void,
): CategoryClips {
  const query = useQuery(BROWSE_CATEGORY_CLIPS_QUERY, {
    variables: { ...categoryGameVariables(categoryKey), limit: PAGE_SIZE, period },
    skip: !period,
    fetchPolicy: 'cache-and-network',
    nextFetchPolicy: 'cache-first',
    context: ALLOWS_FAILED_ENTRIES,
  });
  const { data, loading, error, fetchMore, refetch } = query;
  const isShown = useIsInFront() && period !== undefined;
  const connection = data?.game?.clips;
  const edges = connection?.edges;
  useStaleRefresh({
    isShown,
    readAt: useAnsweredAt(query),
    hasFurtherPages: (edges?.length ?? 0) > PAGE_SIZE,
    refresh: refetch,
  });
  const isBlocked = useIsBlocked();
  const isWanted = useCallback(({ broadcaster }: ClipCard) => !isBlocked(broadcaster), [isBlocked]);
  const cursor = nextPageCursor(connection);

  async function fetchPageAt(from: string) {
    const wantedOf = (page: typeof connection) => uniqueNodes(page?.edges).filter(isWanted);
    const page = await readPastEmptyPages(
      from,
      async (cursor) => (await fetchMore({ variables: { cursor } })).data?.game?.clips,
      (page) => wantedOf(page).length > 0,
    );
    return { clips: wantedOf(page), hasMore: nextPageCursor(page) !== undefined };
  }

  const clips = useMemo(() => uniqueNodes(edges).filter(isWanted), [edges, isWanted]);
  return {
    clips,
    fetchNextPage: cursor ? () => fetchPageAt(cursor) : undefined,
    initialLoading: loading && (!connection || (clips.length === 0 && cursor !== undefined)),
    failure: firstPageFailure(loading, Boolean(connection), error, data),
    // Without a list, a failed refresh is reported as a new `failure`.
    ...useRefreshControlState(refetch, connection ? onError : undefined),
  };
}
