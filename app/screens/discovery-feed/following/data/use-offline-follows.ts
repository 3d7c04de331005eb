import { useCallback, useRef } from 'react';
import { type OfflineRefreshHandle, useFollowedOffline, useOfflineFollowsWalkState } from '../offline';

/** The tab's side of the offline section. With nobody live it reads the first page, to tell the empty state. */
export function useOfflineFollows(isNobodyLive: boolean) {
  const walkState = useOfflineFollowsWalkState();
  const firstPage = useFollowedOffline(isNobodyLive);
  const handle = useRef<OfflineRefreshHandle | null>(null);
  const onRefreshHandle = useCallback((next: OfflineRefreshHandle | null) => {
    handle.current = next;
  }, []);

  /** Resolves with whether all follows were read afresh. */
  async function reread(): Promise<boolean> {
    if (handle.current) {
      await handle.current();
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
