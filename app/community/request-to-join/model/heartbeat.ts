import { useApolloClient } from '@apollo/client/react';
import { noop, useInterval } from '#app/platform';
import { UPDATE_RTJ_HEARTBEAT_MUTATION } from './operations';

const RTJ_HEARTBEAT_INTERVAL_MS = 30_000;

/** Keeps the viewer's request alive: the service drops a request whose heartbeats stop. */
export function useRTJHeartbeat({ channelID, active }: { channelID: string; active: boolean }): void {
  const client = useApolloClient();
  useInterval(channelID && active ? RTJ_HEARTBEAT_INTERVAL_MS : null, () => {
    const variables = { input: { channelID, status: 'FOREGROUND' } };
    client.mutate({ mutation: UPDATE_RTJ_HEARTBEAT_MUTATION, variables }).catch(noop);
  });
}
