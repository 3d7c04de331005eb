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

/** Reloads the tab after follows have changed, once it is shown: a cache update can't add a row to a list. */
export function useReloadOnFollowChanges({ viewerId, isFocused, unfollowed, reload }: FollowChangesOptions) {
  const [isStale, setStale] = useState(false);
  const latest = useLatestRef({ isFocused });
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

  const read = useFactRead(reload);
  useEffect(() => {
    if (!isFocused || !isStale) return;
    setStale(false);
    read.overtake();
    read.start();
  }, [isStale, isFocused, read]);
  useEffect(() => {
    if (!isFocused) return;
    return () => {
      if (read.stop()) setStale(true);
    };
  }, [isFocused, read]);
}
