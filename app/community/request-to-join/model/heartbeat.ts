import { useApolloClient } from '@apollo/client/react';
import { useEffect } from 'react';
import { clock, noop } from '#app/platform';
import { UPDATE_RTJ_HEARTBEAT_MUTATION } from './operations';

const RTJ_HEARTBEAT_INTERVAL_MS = 30_000;

/** Keeps the viewer's request alive: the service drops a request whose heartbeats stop. */
export function useRTJHeartbeat({ channelID, active }: { channelID: string; active: boolean }): void {
  const client = useApolloClient();
  useEffect(() => {
    if (!channelID || !active) return;
    const variables = { input: { channelID, status: 'FOREGROUND' } };
    const timer = clock().setInterval(
      () => client.mutate({ mutation: UPDATE_RTJ_HEARTBEAT_MUTATION, variables }).catch(noop),
      RTJ_HEARTBEAT_INTERVAL_MS,
    );
    return () => clock().clearInterval(timer);
  }, [client, channelID, active]);
}
