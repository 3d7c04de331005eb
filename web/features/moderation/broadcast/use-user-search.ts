import { useApolloClient } from '@apollo/client/react';
import { useEffect, useState } from 'react';
import { type DocumentType, graphql } from '#app/graphql';
import { useLatestRef } from '#app/platform';
import { formatMessage } from '#web/platform';
import { showFailure } from '../page-states';

const USER_SEARCH_QUERY = graphql(`
  query PortalUserSearch($query: String!) {
    searchUsers(userQuery: $query, first: 10) {
      edges {
        node {
          id
          login
          displayName
          profileImageURL(width: 70)
        }
      }
    }
  }
`);

type SearchEdges = NonNullable<NonNullable<DocumentType<typeof USER_SEARCH_QUERY>['searchUsers']>['edges']>;
export type FoundUser = NonNullable<NonNullable<SearchEdges[number]>['node']>;

/**
 * Searches users once per query; an empty query sends nothing. A response to an earlier query is dropped, and a new
 * `onComplete` doesn't search again.
 */
export function useUserSearch(query: string, onComplete?: (users: FoundUser[]) => void) {
  const client = useApolloClient();
  const latestOnComplete = useLatestRef(onComplete);
  const [answer, setAnswer] = useState({ query: '', users: [] as FoundUser[], hasFailed: false });

  useEffect(() => {
    if (!query) return;
    let isCurrent = true;
    client.query({ query: USER_SEARCH_QUERY, variables: { query }, fetchPolicy: 'no-cache' }).then(
      ({ data }) => {
        if (!isCurrent) return;
        const users = data?.searchUsers?.edges?.flatMap((edge) => (edge?.node?.login ? edge.node : [])) ?? [];
        setAnswer({ query, users, hasFailed: false });
        latestOnComplete.current?.(users);
      },
      () => {
        if (!isCurrent) return;
        setAnswer({ query, users: [], hasFailed: true });
        showFailure(formatMessage('The search failed. Try again.', { _: 'UserSearch' }));
      },
    );
    return () => {
      isCurrent = false;
      // The next search must not open on these results.
      setAnswer({ query: '', users: [], hasFailed: false });
    };
  }, [client, query, latestOnComplete]);

  return { users: answer.users, loading: answer.query !== query, hasFailed: answer.hasFailed };
}
