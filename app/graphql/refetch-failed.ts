import type { ApolloClient } from '@apollo/client';
import { noop, useOnReconnect, useOnReturnFromBackground } from '#app/platform';

/** Refetches every mounted query whose last response failed. Each query's own hook gets the outcome. */
export function refetchFailedQueries(client: ApolloClient): void {
  for (const query of client.getObservableQueries('active')) {
    if (query.getCurrentResult().error) query.refetch().catch(noop);
  }
}

/** Refetches the failed queries of all screens when the device is back online, and when the app returns. */
export function useFailedQueryRecovery(client: ApolloClient): void {
  const refetch = () => refetchFailedQueries(client);
  useOnReturnFromBackground(refetch);
  useOnReconnect(refetch);
}
