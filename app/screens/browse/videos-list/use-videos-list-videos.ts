import { useQuery } from '@apollo/client/react';
import { ALLOWS_FAILED_ENTRIES, graphql, KEEPS_PAGES, queryAnew, useAnsweredAt } from '#app/graphql';
import {
  type CategoryKey,
  categoryGameVariables,
  firstPageFailure,
  useRefreshControlState,
} from '#app/screens/shared/media-cards';
import type { ListedVideoType } from '#app/screens/shared/media-cards/videos';
import { useVideoPages } from '../videos';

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
  const query = useQuery(VIDEOS_LIST_VIDEOS_QUERY, {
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
  const { client, variables, data, loading, error, fetchMore, refetch } = query;
  const pageOf = (answer: typeof data) => answer?.game?.listVideos ?? answer?.channel?.listVideos;
  const connection = pageOf(data);
  const pages = useVideoPages({
    connection,
    loading,
    fetchPage: async (cursor) => pageOf((await fetchMore({ variables: { cursor } })).data),
    onError,
    // Whoever opens a blocked channel’s own list wants to see it.
    showsBlocked: loadChannel,
  });
  return {
    ...pages,
    failure: firstPageFailure(loading, Boolean(connection), error, data),
    readAt: useAnsweredAt(query),
    hasFurtherPages: (connection?.edges?.length ?? 0) > VIDEOS_LIST_PAGE_SIZE,
    /** Keeps the further pages: a past broadcast runs for hours, and then the viewer wants the next one in the list. */
    refresh: () =>
      queryAnew(client, {
        query: VIDEOS_LIST_VIDEOS_QUERY,
        variables,
        context: { ...ALLOWS_FAILED_ENTRIES, ...KEEPS_PAGES },
      }),
    // Without a list, a failed refresh is reported as a new `failure`.
    ...useRefreshControlState(refetch, connection ? onError : undefined),
  };
}
