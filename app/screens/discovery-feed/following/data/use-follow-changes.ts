import { useEffect, useRef, useState } from 'react';
import { subscribeCategoryFollowChanges, subscribeFollowChanges } from '#app/follow';
import { joinSubscriptions, useLatestRef } from '#app/platform';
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
    const subscription = joinSubscriptions(
      subscribeFollowChanges(viewerId, (channelId) => {
        // The tab's own unfollow: its row is hidden already.
        if (latest.current.isFocused && unfollowed.getState().unfollowedIds.has(channelId)) return;
        setStale(true);
      }),
      subscribeCategoryFollowChanges(() => setStale(true)),
    );
    return () => subscription.remove();
  }, [viewerId, unfollowed, latest]);

  // A failed reload is repeated when the tab is next shown; repeating it at once would loop while offline.
  const hasFailed = useRef(false);
  useEffect(() => {
    if (!isFocused || !(isStale || hasFailed.current)) return;
    setStale(false);
    hasFailed.current = false;
    latest.current.reload().catch(() => {
      hasFailed.current = true;
    });
  }, [isStale, isFocused, latest]);
}
