import { useApolloClient } from '@apollo/client/react';
import { ALLOWS_FAILED_ENTRIES, graphql } from '#app/graphql';
import { useStaleRefresh } from '#app/platform';

const VIEWED_VIDEOS_QUERY = graphql(`
  query MwebFollowingViewedVideos {
    user {
      id
      viewedVideos(first: 5) {
        edges {
          node {
            ...FollowingVod
          }
        }
      }
    }
  }
`);

/**
 * Reads the videos to continue again whenever the viewer returns to the tab, since they may have watched one. The tab
 * follows the cache.
 */
export function useViewedVideosSync(isShown: boolean, readAt: () => number): void {
  const client = useApolloClient();
  useStaleRefresh({
    isShown,
    readAt,
    maxAgeAfterCoverMs: 0,
    refresh: () =>
      client.query({
        query: VIEWED_VIDEOS_QUERY,
        fetchPolicy: 'network-only',
        context: ALLOWS_FAILED_ENTRIES,
      }),
  });
}
