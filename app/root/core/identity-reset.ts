import type { ApolloClient } from '@apollo/client';
import { useLayoutEffect, useRef } from 'react';
import { noop } from '#app/platform';
import { readerIdentity, videoAccessTokenManager } from '#app/player/address';

/**
 * Drops another viewer's data before the next paint. The id is undefined while unknown; data fetched until
 * then belongs to this viewer.
 */
export function useIdentityReset(
  client: Pick<ApolloClient, 'resetStore'>,
  userId: string | null | undefined,
  isLoggedIn = false,
): void {
  const readerKey = `${isLoggedIn}:${userId ?? ''}`;
  const remembered = useRef({ userId, readerKey });
  useLayoutEffect(() => {
    const before = remembered.current;
    remembered.current = { userId, readerKey };
    if (before.readerKey !== readerKey) {
      videoAccessTokenManager.dropTokensNotFor(readerIdentity(isLoggedIn, userId));
    }
    if (before.userId === userId || before.userId === undefined) return;
    // The next change tries again.
    client.resetStore().catch(noop);
  }, [client, userId, isLoggedIn, readerKey]);
}
