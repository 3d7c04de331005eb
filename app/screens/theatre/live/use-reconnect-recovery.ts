import { useApolloClient } from '@apollo/client/react';
import { refetchFailedQueries } from '#app/graphql';
import { useOnReconnect, useOnReturnFromBackground } from '#app/platform';
import { useTheatreStoreApi } from '#app/theatre-session';

/**
 * Reloads the failed queries and a failed stream when the device is back online; the queries also when the app returns
 * from the background. Must mount with the player, not with the services: the network can return before those have
 * mounted.
 */
export function useReconnectRecovery(restartPlayback: () => void): void {
  const client = useApolloClient();
  const store = useTheatreStoreApi();
  useOnReturnFromBackground(() => refetchFailedQueries(client));
  useOnReconnect(() => {
    refetchFailedQueries(client);
    if (store.getState().playerError) restartPlayback();
  });
}
