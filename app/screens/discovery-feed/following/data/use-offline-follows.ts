import { useCallback, useRef } from 'react';
import { type OfflineRefreshHandle, useFollowedOffline, useOfflineFollowsWalkState } from '../offline';

/** The offline section's state, kept by the tab. With nobody live, a page is loaded to see if anyone is followed. */
export function useOfflineFollows(isNobodyLive: boolean) {
  const walkState = useOfflineFollowsWalkState();
  const firstPage = useFollowedOffline(isNobodyLive);
  const handle = useRef<OfflineRefreshHandle | null>(null);
  const onRefreshHandle = useCallback((next: OfflineRefreshHandle | null) => {
    handle.current = next;
  }, []);

  /** Loads the follows again. Resolves with whether all of them were loaded. If not, the section repeats it. */
  async function reread(): Promise<boolean> {
    if (handle.current) {
      await handle.current();
      if (!walkState.succeeded.current) walkState.setWalkStale(true);
      return walkState.succeeded.current;
    }
    // The section isn't mounted, so what it holds is out of date when it returns.
    if (walkState.allFollowsLoaded) walkState.setWalkStale(true);
    if (isNobodyLive) await firstPage.refetch();
    return false;
  }

  const { data, loading, error } = firstPage;
  return {
    walkState,
    onRefreshHandle,
    reread,
    isPending: isNobodyLive && !data && (loading || !error),
    hasFailed: isNobodyLive && !data && !loading && !!error,
    hasAnyFollows: !!data?.user?.follows?.edges?.length,
  };
}
