/*
 * Runs the user search for the current query and hands back the found users with loading and
 * failure flags. One memoized list feeds both the return value and `onComplete`, and a failure
 * also raises a notice.
 */
import { useQuery } from '@apollo/client/react';
import { useEffect, useEffectEvent, useMemo } from 'react';
import { type DocumentType, graphql } from '#app/graphql';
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
 * Drops null nodes and users without a login, so a page of 10 edges can give fewer users.
 */
const hasLogin = (user: FoundUser | null | undefined): user is FoundUser => Boolean(user?.login);

/** Searches users once per query; an empty query sends nothing. A new `onComplete` doesn't search again. */
export function useUserSearch(query: string, onComplete?: (users: FoundUser[]) => void) {
  const { data, loading, error } = useQuery(USER_SEARCH_QUERY, {
    variables: { query },
    skip: !query,
    fetchPolicy: 'no-cache',
  });
  const users = useMemo(
    () => (data?.searchUsers?.edges ?? []).map((edge) => edge?.node).filter(hasLogin),
    [data],
  );
  const hasFailed = Boolean(error);

  // An effect event sees the latest `onComplete` and `users` without being a dependency, so a new
  // callback alone doesn't report the same result twice.
  const complete = useEffectEvent(() => onComplete?.(users));
  useEffect(() => {
    // A search that finds nobody still has `data`, so `onComplete` then gets an empty list.
    if (data) complete();
  }, [data]);
  useEffect(() => {
    if (hasFailed) showFailure(formatMessage('The search failed. Try again.', { _: 'UserSearch' }));
  }, [hasFailed]);

  return { users, loading, hasFailed };
}
