import type { ApolloClient, OperationVariables } from '@apollo/client';
import type { ApolloCache } from '@apollo/client/cache';
import { ApolloLink } from '@apollo/client/link';
import { canonicalStringify } from '@apollo/client/utilities';
import { useCallback } from 'react';
import { tap } from 'rxjs';
import { clock } from '#app/platform';

/** An evening's feed asks for thousands of things. */
const MAX_TIMES = 1000;

/** Names a query together with its variables. */
export const queryKey = (name = '', variables: OperationVariables = {}): string =>
  name + canonicalStringify(variables);

/** When the queries of each client's cache were last answered, by their keys. */
const answerTimes = new WeakMap<ApolloCache, Map<string, number>>();

/** Notes when queries are answered, also if a part of the answer is missing: the client reads that again by itself. */
export function createAnswerTimesLink(cache: ApolloCache): ApolloLink {
  const times = new Map<string, number>();
  answerTimes.set(cache, times);
  return new ApolloLink((operation, forward) =>
    forward(operation).pipe(
      tap(({ data }) => {
        if (!data) return;
        const key = queryKey(operation.operationName, operation.variables);
        times.delete(key);
        times.set(key, clock().now());
        const [oldest = ''] = times.keys();
        if (times.size > MAX_TIMES) times.delete(oldest);
      }),
    ),
  );
}

/** A query that a component has mounted, as `useQuery` returns it. */
export interface MountedQuery {
  client: ApolloClient;
  observable: {
    queryName?: string;
    variables: OperationVariables;
    getCurrentResult(): { loading: boolean; data?: unknown };
  };
}

/** When a query was last answered, whoever asked for it; undefined if the client doesn't know. */
export const answeredAt = ({ client, observable }: MountedQuery): number | undefined =>
  answerTimes.get(client.cache)?.get(queryKey(observable.queryName, observable.variables));

/**
 * `answeredAt` for a page that is refreshed when it is old. Further pages of a list don't count: they leave the first one
 * old. While the query loads or has no data, the page isn't old: its answer is on its way, or the client repeats the query.
 */
export function useAnsweredAt({ client, observable }: MountedQuery): () => number {
  return useCallback(() => {
    const { data, loading } = observable.getCurrentResult();
    if (loading || data === undefined) return Number.POSITIVE_INFINITY;
    return answeredAt({ client, observable }) ?? Number.NEGATIVE_INFINITY;
  }, [client, observable]);
}
