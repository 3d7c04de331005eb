import { useQuery } from '@apollo/client/react';
import { allowsFailedFields, type DocumentType, graphql } from '#app/graphql';
import { uniqueNodes } from '#app/screens/shared/media-cards';
import type { FeedRecommendationsContext } from '../../model';

const MWEB_FOLLOWING_TAB_SECTIONS_QUERY = graphql(`
  query MwebFollowingTabSections($context: FeedContext, $sort: StreamSort) {
    user {
      id
      followedLiveUsers(first: 100, sort: $sort, context: $context) {
        ...FollowingLiveChannels
      }
      viewedVideos(first: 5) {
        edges {
          node {
            ...FollowingVod
          }
        }
      }
      followedGames(first: 50) {
        nodes {
          ...FollowingCategory
        }
      }
    }
  }
`);

graphql(`
  fragment FollowingLiveChannels on UserConnection {
    edges {
      cursor
      node {
        id
        stream {
          ...FollowingLiveStream
        }
      }
    }
    pageInfo {
      hasNextPage
    }
  }
`);

/** How many live channels a page of the list has. */
export const LIVE_PAGE_SIZE = 100;

/** A later page of the same list. The cache joins them, so the tab's query gets it. */
export const FURTHER_LIVE_CHANNELS_QUERY = graphql(`
  query MwebFollowingFurtherLiveChannels($context: FeedContext, $sort: StreamSort, $after: Cursor!) {
    user {
      id
      followedLiveUsers(first: 100, after: $after, sort: $sort, context: $context) {
        ...FollowingLiveChannels
      }
    }
  }
`);

const FOLLOWING_SECTIONS_QUERY_OPTIONS = {
  fetchPolicy: 'cache-and-network',
  nextFetchPolicy: 'cache-first',
  // A shelf that fails leaves the channels.
  context: allowsFailedFields('user.viewedVideos', 'user.followedGames'),
} as const;

export type SectionsUser = DocumentType<typeof MWEB_FOLLOWING_TAB_SECTIONS_QUERY>['user'];
export type LiveSort = 'RELEVANCE' | 'VIEWER_COUNT';

export const liveChannelsOf = (user: SectionsUser | undefined) => uniqueNodes(user?.followedLiveUsers?.edges);

export type LiveChannel = ReturnType<typeof liveChannelsOf>[number];

/** Keeps the previous response on screen while one for other variables loads. */
const retainWhileLoading = <Data>(result: { data?: Data; previousData?: Data; loading: boolean }) =>
  result.data ?? (result.loading ? result.previousData : undefined);

/** The followed live channels, with the videos to continue and the followed categories. */
export function useFollowingLiveChannels(
  enabled: boolean,
  context: FeedRecommendationsContext,
  sort: LiveSort,
) {
  const result = useQuery(MWEB_FOLLOWING_TAB_SECTIONS_QUERY, {
    ...FOLLOWING_SECTIONS_QUERY_OPTIONS,
    variables: { context, sort },
    skip: !enabled,
  });
  return { ...result, data: retainWhileLoading(result) };
}
