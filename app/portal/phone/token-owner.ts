import type { ApolloClient } from '@apollo/client';
import { CURRENT_USER_QUERY } from '#app/graphql/viewer';

/** Whose token this is, asked without touching the session or the cache. Null when the service doesn't say. */
export async function readTokenOwnerId(client: ApolloClient, token: string): Promise<string | null> {
  const answer = await client
    .query({
      query: CURRENT_USER_QUERY,
      fetchPolicy: 'no-cache',
      // Deduplication ignores headers: it could answer with the session's own user.
      context: { headers: { Authorization: `OAuth ${token}` }, queryDeduplication: false },
    })
    .catch(() => null);
  return answer?.data?.currentUser?.id ?? null;
}
