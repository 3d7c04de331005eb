import type { ApolloClient, DocumentNode, OperationVariables } from '@apollo/client';
import { useApolloClient } from '@apollo/client/react';
import { filter, firstValueFrom } from 'rxjs';
import { pendingRereads, queryAnew } from '#app/graphql';
import { NO_FIRST_RESPONSE, noop, useMountedRef } from '#app/platform';
import type { FactTopic } from '../topics';
import { type PushedFact, usePushedFact } from './pushed-fact';

interface CachedFact<T> extends Omit<PushedFact<T>, 'query' | 'onReread'> {
  /** Reads the fact alone. The other components may query it with much else. */
  query: DocumentNode;
  variables?: OperationVariables;
}

/** The responses on their way to mounted queries, and those to rereads, of which no mounted query tells. */
const pendingResponses = (client: ApolloClient): Promise<unknown>[] =>
  [
    ...[...client.getObservableQueries('active')]
      .filter((query) => query.getCurrentResult().loading)
      .map((query) => firstValueFrom(query.pipe(filter(({ loading }) => !loading)))),
    ...pendingRereads(client),
  ].map((response: Promise<unknown>) => response.catch(noop));

/**
 * Returns a function to call after a message was folded into the GraphQL cache. It calls `reread` once the responses on
 * their way have come: any of them may hold the fact as it was, and undo what the message said.
 */
export function useRereadAfterResponses(): (reread: () => void) => void {
  const client = useApolloClient();
  const isMounted = useMountedRef();
  return (reread) => {
    const pending = pendingResponses(client);
    if (pending.length > 0) void Promise.all(pending).then(() => isMounted.current && reread());
  };
}

/** `usePushedFact` for a fact in the GraphQL cache that other components query. */
export function useCachedFact<T>(topic: FactTopic<T>, fact: CachedFact<T>): () => void {
  const { query, variables, fold, ...rest } = fact;
  const client = useApolloClient();
  const rereadAfterResponses = useRereadAfterResponses();
  return usePushedFact(topic, {
    ...rest,
    query: {
      ...NO_FIRST_RESPONSE,
      variables,
      refetch: () => queryAnew(client, { query, variables }),
    },
    fold(message, reread) {
      fold(message, reread);
      rereadAfterResponses(reread);
    },
  });
}
