import { useQuery } from '@apollo/client/react';
import { useMemo } from 'react';
import { ALLOWS_FAILED_ENTRIES, graphql } from '#app/graphql';
import {
  type CategoryKey,
  categoryGameVariables,
  firstPageFailure,
  nextPageCursor,
  uniqueNodes,
  useSingleFlightLoadMore,
} from '#app/screens/shared/media-cards';
import type { ListedVideoType, VideoCardNode } from '#app/screens/shared/media-cards/videos';
import { useIsBlocked } from '../category';

const PAGE_SIZE = 12;

const BROWSE_CATEGORY_VIDEOS_QUERY = graphql(`
  query BrowseCategoryVideos($id: ID, $name: String, $slug: String, $limit: Int!, $cursor: Cursor, $sort: VideoSort, $types: [VideoType!]) {
    game(id: $id, name: $name, slug: $slug) {
      id
      videos(first: $limit, after: $cursor, sort: $sort, types: $types) {
        edges { cursor node { ...BrowseCategoryVideoCard } }
        pageInfo { hasNextPage }
      }
    }
  }
`);

export interface CategoryVideoSection {
  type: ListedVideoType;
  videos: VideoCardNode[];
  initialLoading: boolean;
  failure: unknown;
  failed: boolean;
  loadMore(): void;
  refetch(): Promise<unknown>;
}

/** A category's most viewed videos of one type. `onError` reports a failed later page. */
export function useCategoryVideoSection(
  categoryKey: CategoryKey,
  type: ListedVideoType,
  onError: () => void,
): CategoryVideoSection {
  const { data, loading, error, fetchMore, refetch } = useQuery(BROWSE_CATEGORY_VIDEOS_QUERY, {
    variables: { ...categoryGameVariables(categoryKey), limit: PAGE_SIZE, sort: 'VIEWS', types: [type] },
    context: ALLOWS_FAILED_ENTRIES,
  });
  const connection = data?.game?.videos;
  const edges = connection?.edges;
  const cursor = nextPageCursor(connection);
  const isBlocked = useIsBlocked();
  const failure = firstPageFailure(loading, Boolean(connection), error, data);
  return {
    type,
    videos: useMemo(() => uniqueNodes(edges).filter(({ owner }) => !isBlocked(owner)), [edges, isBlocked]),
    initialLoading: loading && !connection,
    failure,
    failed: Boolean(failure),
    loadMore: useSingleFlightLoadMore(cursor ? () => fetchMore({ variables: { cursor } }) : null, onError),
    refetch,
  };
}
