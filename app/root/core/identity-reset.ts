import type { ApolloClient } from '@apollo/client';
import { useLayoutEffect, useRef } from 'react';
import { noop, type ViewerId } from '#app/platform';
import { readerIdentity, videoAccessTokenManager } from '#app/player/address';

/** Drops a viewer's data before the next paint, when somebody logs in or out, or takes another's place. */
export function useIdentityReset(client: Pick<ApolloClient, 'resetStore'>, viewerId: ViewerId): void {
  const remembered = useRef(viewerId);
  useLayoutEffect(() => {
    videoAccessTokenManager.dropTokensNotFor(readerIdentity(viewerId !== null, viewerId));
    const before = remembered.current;
    if (before === viewerId) return;
    remembered.current = viewerId;
    // What was fetched before the service has named a viewer is theirs.
    const isNaming = before === undefined && viewerId !== null;
    // The next change tries again.
    if (!isNaming) client.resetStore().catch(noop);
  }, [client, viewerId]);
}
