import type { ApolloClient } from '@apollo/client';
import { createFactRead, type ReadResult } from '#app/platform';

/** Refetches those of the named queries that a mounted component reads. */
export async function refetchMounted(client: ApolloClient, names: readonly string[]): Promise<ReadResult> {
  const queries = [...client.getObservableQueries('active')].filter((query) =>
    names.includes(query.queryName ?? ''),
  );
  const answers = await Promise.all(queries.map((query) => query.refetch()));
  return { error: answers.find(({ error }) => error)?.error };
}

/** Refetches the named queries after a change, until their answers are known or nobody reads them any more. */
export const rereadQueries = (client: ApolloClient, names: readonly string[]): void =>
  createFactRead(() => () => refetchMounted(client, names)).start();
