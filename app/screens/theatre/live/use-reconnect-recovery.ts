import { useApolloClient } from '@apollo/client/react';
import { useEffect, useState } from 'react';
import { refetchFailedQueries } from '#app/graphql';
import { clock, useLatestRef, useOnReconnect, useOnReturnFromBackground } from '#app/platform';
import { useTheatreStoreApi } from '#app/theatre-session';

/** A network that has just returned can still refuse requests, so what fails again is reloaded after these times. */
const RETRY_AFTER_MS = [0, 2000, 6000];

/**
 * Reloads the failed queries and a failed stream when the device is back online; the queries also when the app returns
 * from the background. Must mount with the player, not with the services: the network can return before those have
 * mounted.
 */
export function useReconnectRecovery(restartPlayback: () => void): void {
  const client = useApolloClient();
  const store = useTheatreStoreApi();
  const [reconnects, setReconnects] = useState(0);
  useOnReconnect(() => setReconnects((count) => count + 1));
  useOnReturnFromBackground(() => refetchFailedQueries(client));

  const reload = useLatestRef(() => {
    refetchFailedQueries(client);
    if (store.getState().playerError) restartPlayback();
  });
  useEffect(() => {
    if (reconnects === 0) return;
    const timers = RETRY_AFTER_MS.map((ms) => clock().setTimeout(() => reload.current(), ms));
    return () => timers.forEach(clock().clearTimeout);
  }, [reconnects, reload]);
}
