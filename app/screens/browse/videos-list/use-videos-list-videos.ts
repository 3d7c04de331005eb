import { useQuery } from '@apollo/client/react';
import { useMemo } from 'react';
import { ALLOWS_FAILED_ENTRIES, graphql } from '#app/graphql';
import {
  type CategoryKey,
  categoryGameVariables,
  firstPageFailure,
  nextPageCursor,
  uniqueNodes,
  useRefreshControlState,
  useSingleFlightLoadMore,
} from '#app/screens/shared/media-cards';
import type { ListedVideoType } from '#app/screens/shared/media-cards/videos';
import { useIsBlocked } from '../category';

const VIDEOS_LIST_PAGE_SIZE = 20;

const VIDEOS_LIST_VIDEOS_QUERY = graphql(`
  query VideosListVideos(
    $id: ID
    $name: String
    $slug: String
    $channelID: ID
    $loadCategory: Boolean!
    $loadChannel: Boolean!
    $limit: Int!
    $cursor: Cursor
    $sort: VideoSort
    $types: [VideoType!]
  ) {
    game(id: $id, name: $name, slug: $slug) @include(if: $loadCategory) {
      id
      listVideos: videos(first: $limit, after: $cursor, sort: $sort, types: $types) { ...VideosListPage }
    }
    channel: user(id: $channelID) @include(if: $loadChannel) {
      id
      listVideos: videos(first: $limit, after: $cursor, sort: $sort, types: $types) { ...VideosListPage }
    }
  }
  fragment VideosListPage on VideoConnection {
    edges { cursor node { ...BrowseCategoryVideoCard } }
    pageInfo { hasNextPage }
  }
`);

/** A channel's or a category's videos of one type. `onError` reports a failed later page or refresh. */
export function useVideosListVideos(
  key: CategoryKey & { channelID?: string },
  broadcastType: ListedVideoType,
  onError: () => void,
  sort: 'VIEWS' | 'TIME' = 'VIEWS',
) {
  const { channelID } = key;
  const loadChannel = channelID !== undefined;
  const { data, loading, error, fetchMore, refetch } = useQuery(VIDEOS_LIST_VIDEOS_QUERY, {
    variables: {
      ...(loadChannel ? { channelID } : categoryGameVariables(key)),
      loadCategory: !loadChannel,
      loadChannel,
      limit: VIDEOS_LIST_PAGE_SIZE,
      sort,
      types: [broadcastType],
    },
    fetchPolicy: 'cache-and-network',
    nextFetchPolicy: 'cache-first',
    context: ALLOWS_FAILED_ENTRIES,
  });
  const connection = data?.game?.listVideos ?? data?.channel?.listVideos;
  const edges = connection?.edges;
  const isBlocked = useIsBlocked();
  const cursor = loading ? undefined : nextPageCursor(connection);
  return {
    videos: useMemo(
      // Whoever opens a blocked channel’s own list wants to see it.
      () => uniqueNodes(edges).filter(({ owner }) => loadChannel || !isBlocked(owner)),
      [edges, loadChannel, isBlocked],
    ),
    initialLoading: loading && !connection,
    failure: firstPageFailure(loading, Boolean(connection), error, data),
    loadMore: useSingleFlightLoadMore(cursor ? () => fetchMore({ variables: { cursor } }) : null, onError),
    // Without a list, a failed refresh is reported as a new `failure`.
    ...useRefreshControlState(refetch, connection ? onError : undefined),
  };
}
