import type { ApolloClient } from '@apollo/client';
import { useEffect, useSyncExternalStore } from 'react';
import { CURRENT_USER_QUERY } from '#app/graphql/viewer';
import { clock, createBackoff, lifecycle, network, type TimerHandle } from '#app/platform';
import type { AuthSession } from '#app/session';

const RETRY = { baseMs: 1000, capMs: 30_000 };

/**
 * Requests `CurrentUser` until the service names the owner of the token or refuses it. The response reaches every
 * `useCurrentUser` through the cache, and the first request is deduplicated with theirs.
 */
export function useViewerLookup(client: ApolloClient, session: AuthSession): void {
  const token = useSyncExternalStore(session.subscribe, session.getToken);

  useEffect(() => {
    if (!token) return;
    const backoff = createBackoff(RETRY);
    let timer: TimerHandle = null;
    let isCurrent = true;

    const lookUp = () => {
      clock().clearTimeout(timer);
      timer = null;
      // Not from the cache: a null there may come from another query's partial failure.
      client.query({ query: CURRENT_USER_QUERY, fetchPolicy: 'network-only' }).then(
        ({ data }) => {
          if (isCurrent && data?.currentUser === null) session.dropRefusedToken(token);
        },
        () => {
          if (isCurrent) timer = clock().setTimeout(lookUp, backoff.next());
        },
      );
    };
    const skipWait = () => {
      if (timer !== null) lookUp();
    };

    lookUp();
    const subscriptions = [
      lifecycle().subscribe((state) => state === 'active' && skipWait()),
      network().subscribe(({ type }) => type !== 'none' && skipWait()),
    ];
    return () => {
      isCurrent = false;
      clock().clearTimeout(timer);
      for (const subscription of subscriptions) subscription.remove();
    };
  }, [client, session, token]);
}
