import type { ApolloClient } from '@apollo/client';
import { useEffect } from 'react';
import { queryAnew } from '#app/graphql';
import { BLOCKED_USERS_QUERY } from '#app/graphql/viewer';
import { subscribeBlockedUsersChanged } from '#app/host';
import { clock, type TimerHandle, useFactRead } from '#app/platform';

/** How long to wait for more changes, since the host reports each change of a batch by itself. */
const REREAD_DELAY_MS = 250;

/** Reads the viewer's block list again after a change in the host or on another surface, if this one has the list. */
export function useBlockedUsersSync(client: ApolloClient, isLoggedIn: boolean): void {
  const read = useFactRead(() => queryAnew(client, { query: BLOCKED_USERS_QUERY }));
  useEffect(() => {
    if (!isLoggedIn) return;
    let timer: TimerHandle | null = null;
    const cancel = () => {
      if (timer !== null) clock().clearTimeout(timer);
    };
    const subscription = subscribeBlockedUsersChanged(() => {
      cancel();
      read.overtake();
      timer = clock().setTimeout(() => {
        if (client.readQuery({ query: BLOCKED_USERS_QUERY })) read.start();
      }, REREAD_DELAY_MS);
    });
    return () => {
      cancel();
      read.stop();
      subscription.remove();
    };
  }, [client, isLoggedIn, read]);
}
