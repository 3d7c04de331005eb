/*
 * Ties the feed's mute state to the device's volume. Changes of the system volume and of the
 * output both pass through `onVolume`, but only the former can unmute. They share `lastVolume`,
 * the level that the next change is compared with. The first volume is read separately and can
 * only mute.
 */
import { useEffect } from 'react';
import { joinSubscriptions, noop, useLatestRef } from '#app/platform';
import { subscribeVolumeOutput, systemVolume } from '#app/player';
import { feedMuted } from '#app/settings';
import { whenStorageSettled } from '#app/storage';
import { getFeedMutedByNative, isFeedMuted, isStreamHeard, setFeedMuted } from './mute';

const mayUnmute = () => !getFeedMutedByNative() && !isStreamHeard();

/** Mutes the feed when the volume reaches 0, and unmutes it when the viewer raises the volume. */
export function FeedVolumeSync({ feedVisible }: { feedVisible: boolean }) {
  const isVisible = useLatestRef(feedVisible);
  useEffect(() => {
    let isMounted = true;
    let lastVolume: number | undefined;
    const muteIfSilent = (volume: number) => {
      if (volume <= 0 && !isFeedMuted()) setFeedMuted(true);
    };
    function onVolume(volume: number, isByViewer: boolean): void {
      // Must be worked out before `lastVolume` is overwritten. The first level ever seen has
      // nothing to compare with and is no raise; 0.5 followed by 0.6 is one.
      const isRaised = isByViewer && lastVolume !== undefined && volume > lastVolume && volume > 0;
      // Recorded even while the feed is hidden, so that the first change after its return is
      // compared with the current level and not with an old one.
      lastVolume = volume;
      if (!isVisible.current) return;
      muteIfSilent(volume);
      if (isRaised && isFeedMuted() && mayUnmute()) setFeedMuted(false);
    }
    const subscription = joinSubscriptions(
      systemVolume.subscribe((volume) => onVolume(volume, true)),
      subscribeVolumeOutput((volume) => onVolume(volume, false)),
    );
    async function readFirstVolume() {
      // Until it has hydrated, the setting reads as muted whatever the viewer chose.
      const [volume] = await Promise.all([systemVolume.getVolume(), whenStorageSettled(feedMuted)]);
      // An event that arrived during the wait is newer than this reading, which is then dropped.
      if (!isMounted || lastVolume !== undefined) return;
      lastVolume = volume;
      muteIfSilent(volume);
    }
    readFirstVolume().catch(noop);
    return () => {
      isMounted = false;
      subscription.remove();
    };
  }, [isVisible]);
  return null;
}
