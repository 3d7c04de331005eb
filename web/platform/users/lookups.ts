/*
 * Looks up a user's login, id or profile image over GraphQL. The async functions query the page's
 * client directly and can be used outside components, while the hooks run their queries during
 * rendering and by default skip them as long as the login or id is missing.
 */
import { useQuery } from '@apollo/client/react';
import { type DocumentType, graphql } from '#app/graphql';
import { getGraphQLClient } from '../core';

const USER_LOGIN_QUERY = graphql(`
  query GetUserLogin($id: ID!) {
    user(id: $id) {
      id
      login
    }
  }
`);

const USER_ID_QUERY = graphql(`
  query GetUserID($login: String!, $lookupType: UserLookupType!) {
    user(login: $login, lookupType: $lookupType) {
      id
    }
  }
`);

const PROFILE_IMAGE_QUERY = graphql(`
  query GetUserProfileImage($login: String!) {
    user(login: $login) {
      id
      profileImageURL(width: 70)
    }
  }
`);

type Maybe<T> = T | null | undefined;

export async function fetchLoginByUserId(userID: string): Promise<string | undefined> {
  const { data } = await getGraphQLClient().query({ query: USER_LOGIN_QUERY, variables: { id: userID } });
  // An unknown user and a missing login both come out as undefined.
  return data?.user?.login ?? undefined;
}

export function useLoginByUserId(userID: Maybe<string>): string | undefined {
  // The empty id only satisfies the variable's type; the query is skipped whenever it would be
  // used.
  const { data } = useQuery(USER_LOGIN_QUERY, { variables: { id: userID ?? '' }, skip: !userID });
  return data?.user?.login ?? undefined;
}

/**
 * Resolves to the whole query result, not the bare id: callers read `user.id` from it.
 */
export async function fetchUserIdByLogin(
  login: string,
): Promise<DocumentType<typeof USER_ID_QUERY> | undefined> {
  const variables = { login, lookupType: 'ACTIVE' } as const;
  return (await getGraphQLClient().query({ query: USER_ID_QUERY, variables })).data;
}

/** Looks up a user's id by login. The lookup type "ALL" also finds suspended and deleted users. */
export function useUserIdByLogin(
  login: Maybe<string>,
  lookupType: 'ACTIVE' | 'ALL' = 'ACTIVE',
  queryOptions?: Pick<useQuery.Options, 'skip' | 'fetchPolicy' | 'errorPolicy' | 'context'>,
): { id: string | null; loading: boolean; error?: unknown } {
  const { data, loading, error } = useQuery(USER_ID_QUERY, {
    variables: { login: login ?? '', lookupType },
    skip: !login,
    ...queryOptions,
  });
  // The id is null while loading, after an error and for an unknown user alike; `loading` and
  // `error` tell these apart.
  return { id: data?.user?.id ?? null, loading, error };
}

/**
 * A cached image is returned at once while the service is asked again, so `loading` can be true
 * although a URL is present.
 */
export function useProfileImageByLogin({ login }: { login: Maybe<string> }) {
  const { data, loading } = useQuery(PROFILE_IMAGE_QUERY, {
    variables: { login: login ?? '' },
    fetchPolicy: 'cache-and-network',
    skip: !login,
  });
  return { loading, profileImageURL: data?.user?.profileImageURL };
}
