import type { ApolloClient } from '@apollo/client';
import { noop } from '#app/platform';

/** Refetches every mounted query whose last response failed. Each query's own hook gets the outcome. */
export function refetchFailedQueries(client: ApolloClient): void {
  for (const query of client.getObservableQueries('active')) {
    if (query.getCurrentResult().error) query.refetch().catch(noop);
  }
}
