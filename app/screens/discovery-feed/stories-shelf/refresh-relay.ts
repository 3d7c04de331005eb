import { useState } from 'react';
import { useLatestRef } from '#app/platform';
import type { FeedTabKey } from '../model';

/** Sends a pull to refresh to the tab that is shown. Clips can't be refreshed by a pull. */
export function useFollowingRefreshRelay(options: { target: FeedTabKey; refetchLiveFeed(): void }) {
  const latest = useLatestRef(options);
  const [relay] = useState(() => {
    let refreshFollowing: (() => void) | null = null;
    return {
      /** The Following page registers its refresh here, and null when it unmounts. */
      onRefreshHandle(handle: (() => void) | null): void {
        refreshFollowing = handle;
      },
      handleShelfPullRefresh(): void {
        const { target, refetchLiveFeed } = latest.current;
        if (target === 'live') refetchLiveFeed();
        else if (target === 'following') refreshFollowing?.();
      },
    };
  });
  return relay;
}
