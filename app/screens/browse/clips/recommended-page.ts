import type { ApolloClient } from '@apollo/client';
import { ALLOWS_FAILED_ENTRIES, graphql } from '#app/graphql';
import type { PlatformSession } from '#app/platform';
import {
  type FeedItemsVariables,
  resolveFeedRecommendationsContext,
} from '#app/screens/discovery-feed/model';

const BROWSE_CATEGORY_RECOMMENDED_CLIPS_QUERY = graphql(`
  query BrowseCategoryRecommendedClips($input: FeedItemsInput!) {
    feedItems(input: $input) {
      edges {
        node {
          __typename
          ... on FeedClip { content { ...BrowseCategoryClipCard } }
        }
      }
      fallbackCursor
      isEndOfContent
    }
  }
`);

type SessionFacts = Pick<PlatformSession, 'platform' | 'appVersion'>;

/** The feed's request context, without the fields that would attribute the request to the feed's page. */
export function resolveCategoryClipsFeedContext(session: SessionFacts) {
  const {
    pageviewLocation: _location,
    pageviewMedium: _medium,
    ...context
  } = resolveFeedRecommendationsContext(session);
  return context;
}

export const resolveCategoryRecommendationsContext = ({ platform = 'android' }: SessionFacts) => ({
  platform,
});

export async function queryRecommendedPage(client: ApolloClient, input: FeedItemsVariables['input']) {
  const { data } = await client.query({
    query: BROWSE_CATEGORY_RECOMMENDED_CLIPS_QUERY,
    variables: { input },
    fetchPolicy: 'no-cache',
    context: ALLOWS_FAILED_ENTRIES,
  });
  const { edges, fallbackCursor, isEndOfContent } = data?.feedItems ?? {};
  return {
    clips: (edges ?? []).flatMap(
      (edge) => (edge?.node?.__typename === 'FeedClip' && edge.node.content) || [],
    ),
    fallbackCursor: fallbackCursor ?? undefined,
    isEndOfContent: isEndOfContent ?? true,
  };
}
