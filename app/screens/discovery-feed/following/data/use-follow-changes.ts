import { useEffect, useState } from 'react';
import { subscribeFollowChanges } from '#app/follow';
import { noop, useLatestRef } from '#app/platform';
import type { UnfollowedChannelsStore } from '../stores';

interface FollowChangesOptions {
  viewerId: string | undefined;
  isFocused: boolean;
  unfollowed: UnfollowedChannelsStore;
  reload(): Promise<unknown>;
}

/** Reloads the tab after follows have changed, once it is shown: a cache update can't add a row to a list. */
export function useReloadOnFollowChanges({ viewerId, isFocused, unfollowed, reload }: FollowChangesOptions) {
  const [isStale, setStale] = useState(false);
  const latest = useLatestRef({ isFocused, reload });
  useEffect(() => {
    if (!viewerId) return;
    const subscription = subscribeFollowChanges(viewerId, (channelId) => {
      // The tab's own unfollow: its row is hidden already.
      if (latest.current.isFocused && unfollowed.getState().unfollowedIds.has(channelId)) return;
      setStale(true);
    });
    return () => subscription.remove();
  }, [viewerId, unfollowed, latest]);

  useEffect(() => {
    if (!isStale || !isFocused) return;
    setStale(false);
    latest.current.reload().catch(noop);
  }, [isStale, isFocused, latest]);
}
