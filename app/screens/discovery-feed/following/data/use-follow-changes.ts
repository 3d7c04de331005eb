import { useEffect, useState } from 'react';
import { subscribeCategoryFollowChanges, subscribeFollowChanges } from '#app/follow';
import { joinSubscriptions, type ReadResult, useFactRead, useLatestRef } from '#app/platform';
import type { UnfollowedChannelsStore } from '../stores';

interface FollowChangesOptions {
  viewerId: string | undefined;
  isFocused: boolean;
  unfollowed: UnfollowedChannelsStore;
  reload(): Promise<ReadResult>;
}

/**
 * Reloads the tab after follows have changed, once it is shown: a cache update can't add a row to a list. Returns whether
 * the tab still lacks such a change.
 */
export function useReloadOnFollowChanges({ viewerId, isFocused, unfollowed, reload }: FollowChangesOptions) {
  const [isOutdated, setOutdated] = useState(false);
  const latest = useLatestRef({ isFocused });
  const read = useFactRead(reload, () => setOutdated(false));
  useEffect(() => {
    if (!viewerId) return;
    function onChange(): void {
      setOutdated(true);
      read.overtake();
      if (latest.current.isFocused) read.start();
    }
    const subscription = joinSubscriptions(
      subscribeFollowChanges(viewerId, (channelId) => {
        // The tab's own unfollow: its row is hidden already.
        if (latest.current.isFocused && unfollowed.getState().unfollowedIds.has(channelId)) return;
        onChange();
      }),
      subscribeCategoryFollowChanges(onChange),
    );
    return () => subscription.remove();
  }, [viewerId, unfollowed, latest, read]);

  useEffect(() => {
    if (!isFocused || !isOutdated) return;
    read.start();
    return () => void read.stop();
  }, [isOutdated, isFocused, read]);
  return isOutdated;
}
