/*
 * Passes the feed's visibility and mute to the host, and listens for the host's own changes. On
 * unmount it stops listening and reports the feed as hidden and muted.
 */
import { useEffect } from 'react';
import { feedCoordinator, subscribeChangeFeedVideoState } from '#app/host';
import { feedMuted } from '#app/settings';
import { useStorage } from '#app/storage';
import { setFeedMuted, setFeedMutedByNative } from './mute';

/** Tells the host whether the feed is visible and muted, and applies the host's own mute. */
export function FeedCoordinatorSync({ feedVisible }: { feedVisible: boolean }) {
  const { value: isMuted } = useStorage(feedMuted);
  useEffect(() => {
    feedCoordinator.handleFeedVideoStateChange(feedVisible, isMuted);
  }, [feedVisible, isMuted]);
  useEffect(() => {
    const subscription = subscribeChangeFeedVideoState(({ muted, playing }) => {
      // A null mute carries no new setting. If the video plays, only the mark of a native mute is
      // cleared.
      if (muted !== null) {
        setFeedMuted(muted);
        setFeedMutedByNative(muted);
      } else if (playing) {
        setFeedMutedByNative(false);
      }
    });
    return () => {
      subscription.remove();
      feedCoordinator.handleFeedVideoStateChange(false, true);
    };
  }, []);
  return null;
}
