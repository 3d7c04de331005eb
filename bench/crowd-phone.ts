/** One phone of the simulated crowd: the app's own GraphQL client, with a screen that shows some queries. */
import { gql } from '@apollo/client';
import { createGraphQLClient, UNBATCHED } from '#app/graphql';

/** Begins to show them. Calls back with each that has its answer. */
export function showQueries(names: readonly string[], onAnswer: (name: string) => void): void {
  const client = createGraphQLClient({ uri: '/gql', credentials: { getToken: () => null }, onTiming() {} });
  for (const name of names) {
    const query = client.watchQuery({ query: gql(`query ${name} { ${name} }`), context: UNBATCHED });
    query.subscribe(({ data }) => data && onAnswer(name));
  }
}
