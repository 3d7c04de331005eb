import { useQuery } from '@apollo/client/react';
import { ALLOWS_FAILED_ENTRIES, graphql, KEEPS_PAGES, queryAnew, useAnsweredAt } from '#app/graphql';
import { useIsInFront, useStaleRefresh } from '#app/platform';
import { type CategoryKey, categoryGameVariables, firstPageFailure } from '#app/screens/shared/media-cards';
import type { ListedVideoType, VideoCardNode } from '#app/screens/shared/media-cards/videos';
import { useVideoPages } from './use-video-pages';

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
  const query = useQuery(BROWSE_CATEGORY_VIDEOS_QUERY, {
    variables: { ...categoryGameVariables(categoryKey), limit: PAGE_SIZE, sort: 'VIEWS', types: [type] },
    fetchPolicy: 'cache-and-network',
    nextFetchPolicy: 'cache-first',
    context: ALLOWS_FAILED_ENTRIES,
  });
  const { client, variables, data, loading, error, fetchMore, refetch } = query;
  const connection = data?.game?.videos;
  useStaleRefresh({
    isShown: useIsInFront(),
    readAt: useAnsweredAt(query),
    hasFurtherPages: (connection?.edges?.length ?? 0) > PAGE_SIZE,
    // Keeps the further pages: a past broadcast runs for hours, and then the viewer wants the next one in the row.
    refresh: () =>
      queryAnew(client, {
        query: BROWSE_CATEGORY_VIDEOS_QUERY,
        variables,
        context: { ...ALLOWS_FAILED_ENTRIES, ...KEEPS_PAGES },
      }),
  });
  const pages = useVideoPages({
    connection,
    loading,
    fetchPage: async (cursor) => (await fetchMore({ variables: { cursor } })).data?.game?.videos,
    onError,
  });
  const failure = firstPageFailure(loading, Boolean(connection), error, data);
  return { ...pages, type, failure, failed: Boolean(failure), refetch };
}
