import { useEffect, useState } from 'react';
import { subscribeCategoryFollowChanges, subscribeFollowChanges } from '#app/follow';
import { joinSubscriptions, type ReadResult, useFactRead, useLatestRef, type ViewerId } from '#app/platform';
import { subscribeStreamEnds } from '#app/theatre-session/entry';
import type { FollowMemory } from '../../context';
import type { UnfollowedChannelsStore } from '../stores';

interface FollowChangesOptions {
  viewerId: ViewerId;
  isFocused: boolean;
  unfollowed: UnfollowedChannelsStore;
  /** Whether the tab lists a channel that the viewer hasn't unfollowed there. */
  hasChannels: boolean;
  reload(): Promise<ReadResult>;
}

/**
 * Reloads the tab after follows have changed or a stream has ended, once it is shown: a cache update can't add a row to a
 * list. Returns whether the tab still lacks such a change.
 */
export function useReloadOnFollowChanges(options: FollowChangesOptions) {
  const { viewerId, isFocused, unfollowed, reload } = options;
  const [isOutdated, setOutdated] = useState(false);
  const latest = useLatestRef(options);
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
        const { isFocused, hasChannels } = latest.current;
        // The tab's own unfollow has hidden the row already. After the last one, the viewer may follow nobody.
        if (isFocused && hasChannels && unfollowed.getState().unfollowedIds.has(channelId)) return;
        onChange();
      }),
      subscribeCategoryFollowChanges(onChange),
      // An empty tab names no stream, and would show a placeholder until the reload.
      subscribeStreamEnds(() => latest.current.hasChannels && onChange()),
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

/** Shows an unfollowed channel again once the viewer has followed it elsewhere. */
export function useReturnOfUnfollowed(unfollowed: UnfollowedChannelsStore, follows: FollowMemory): void {
  useEffect(
    () =>
      follows.subscribe((channelId, isFollowing) => {
        if (isFollowing) unfollowed.getState().clear([channelId]);
      }),
    [follows, unfollowed],
  );
}
