import { useEffect, useRef } from 'react';
import { noop, useControllerState } from '#app/platform';
import { pictureInPicture } from '#app/player';
import { feedMuted } from '#app/settings';
import { useStorage } from '#app/storage';
import { isFeedMuted, setFeedMuted } from './mute';

const isPipActive = () => pictureInPicture.getState() === 'active';
const pausePip = async () => pictureInPicture.setPaused(true);

/** Keeps the feed and the picture-in-picture window from sounding together: the one that starts last wins. */
export function FeedOsPipAudioSync() {
  const isActive = useControllerState(pictureInPicture, isPipActive);
  const { value: isMuted } = useStorage(feedMuted);
  const wasActive = useRef(false);
  const isPausedByFeed = useRef(false);

  useEffect(() => {
    const hasEntered = isActive && !wasActive.current;
    wasActive.current = isActive;
    if (!isActive) isPausedByFeed.current = false;
    if (!isActive || isMuted) return;
    if (hasEntered) {
      setFeedMuted(true);
    } else if (!isPausedByFeed.current) {
      isPausedByFeed.current = true;
      pausePip().catch(noop);
    }
  }, [isActive, isMuted]);

  useEffect(() => {
    if (!isActive) return;
    const subscription = pictureInPicture.subscribeDetachedPlaybackTransition(({ state }) => {
      if (state !== 'playing') return;
      // Also while the feed is muted: its next unmute must pause the window again.
      isPausedByFeed.current = false;
      if (!isFeedMuted()) setFeedMuted(true);
    });
    return () => subscription.remove();
  }, [isActive]);
  return null;
}
