import type { ApolloClient } from '@apollo/client';
import { useLayoutEffect, useRef } from 'react';
import { noop } from '#app/platform';
import { readerIdentity, videoAccessTokenManager } from '#app/player/address';

/**
 * Drops a viewer's data before the next paint: when their login ends, and when somebody else is named. The id is
 * undefined while unknown; data fetched until then belongs to this viewer.
 */
export function useIdentityReset(
  client: Pick<ApolloClient, 'resetStore'>,
  userId: string | null | undefined,
  isLoggedIn = false,
): void {
  const remembered = useRef({ userId, isLoggedIn });
  useLayoutEffect(() => {
    const before = remembered.current;
    if (before.userId === userId && before.isLoggedIn === isLoggedIn) return;
    remembered.current = { userId, isLoggedIn };
    videoAccessTokenManager.dropTokensNotFor(readerIdentity(isLoggedIn, userId));
    const hasLeft = before.isLoggedIn && !isLoggedIn;
    const isAnother = isLoggedIn && before.userId !== undefined && before.userId !== userId;
    // The next change tries again.
    if (hasLeft || isAnother) client.resetStore().catch(noop);
  }, [client, userId, isLoggedIn]);
}
