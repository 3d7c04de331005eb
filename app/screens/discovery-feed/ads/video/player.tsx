/*
 * Draws a video ad card: the host's ad view, a spinner, a play button when autoplay is off, and
 * the countdown with the mute button. The row's role, the feed's visibility, sheets over the card
 * and the tap to play are combined into one `shouldPlay`. useVideoAd takes that and returns the
 * view's props and the playback state that decides which overlays show. When the ad has ended, the
 * controls give way to AutoAdvance.
 */
import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { VexoraVideoAdView } from '#app/player';
import { feedMuted } from '#app/settings';
import { useStorage } from '#app/storage';
import { fsStyles, useCardLayout, useIsCardObstructed } from '../../card-kit';
import { FeedMuteButton, FeedPlayOverlay, StreamLoadingSpinner } from '../../cards';
import { AutoAdvance } from '../../clips/pager';
import { type FeedContainerContext, useFeedVisible } from '../../context';
import { useFeedAutoplayDisabled, useFeedRowRole, useFirstMountLatch, useTapToPlay } from '../../focus';
import type { VideoAdBid } from '../model';
import { type FeedAdSlot, useFeedAdStoreApi } from '../slots';
import { VideoAdCountdown } from './countdown';
import { useVideoAd } from './use-video-ad';

interface VideoAdPlayerProps {
  slot: FeedAdSlot;
  bid: VideoAdBid;
  container: FeedContainerContext;
  onPress(): void;
}

/**
 * Must be mounted anew for another ad, because useVideoAd picks its playback record and start
 * position once per mount. The key in VideoAdPlayer sees to that.
 */
function Player({ slot, bid, container, onPress }: VideoAdPlayerProps) {
  const store = useFeedAdStoreApi();
  const { chromeBottom } = useCardLayout();
  const { value: muted } = useStorage(feedMuted);
  const { active, mountEligible } = useFeedRowRole(container.index, container.feedTab);
  const isReached = useFirstMountLatch(active, active, mountEligible);
  const [isTapped, start] = useTapToPlay(active);
  // With autoplay disabled, playback waits for the overlay's `start`. Otherwise this is false from
  // the outset.
  const awaitsTap = useFeedAutoplayDisabled() && !isTapped;
  const isFeedVisible = useFeedVisible();
  const isObstructed = useIsCardObstructed();
  const shouldPlay = isReached && isFeedVisible && !isObstructed && !awaitsTap;
  const { viewProps, frameRef, record, isAdvancing, isBuffering, hasEnded } = useVideoAd({
    slot,
    bid,
    shouldPlay,
    muted,
  });

  // Runs when the row is first reached, not on mount, since the player also mounts ahead of time
  // to load. Pausing and resuming leave these dependencies alone, so they add no view.
  useEffect(() => {
    if (isReached) store.getState().incrementViewCount(slot.adPlacementId);
  }, [isReached, store, slot.adPlacementId]);

  // Without playable media there is nothing to draw, and useVideoAd removes the slot from the
  // store in an effect. This return has to stay below the hooks.
  if (!viewProps) return null;
  return (
    <View ref={frameRef} collapsable={false} style={StyleSheet.absoluteFill}>
      <VexoraVideoAdView
        {...viewProps}
        onClick={onPress}
        style={StyleSheet.absoluteFill}
        testID="feed-ad-video-view"
      />
      <StreamLoadingSpinner loading={isBuffering} />
      {awaitsTap && !hasEnded && <FeedPlayOverlay onPlay={start} />}
      {hasEnded && <AutoAdvance container={container} />}
      {active && !hasEnded && (
        <View
          pointerEvents="box-none"
          style={[
            fsStyles.livePillWrapper,
            styles.controls,
            !container.freeScroll && { marginTop: chromeBottom },
          ]}
        >
          <VideoAdCountdown
            key={String(isAdvancing)}
            record={record}
            durationSeconds={bid.durationSeconds}
            running={isAdvancing}
          />
          <FeedMuteButton />
        </View>
      )}
    </View>
  );
}

/** A video ad that fills its parent. It loads on mount, so that it is ready when its row becomes active. */
export const VideoAdPlayer = (props: VideoAdPlayerProps) => (
  <Player key={`${props.slot.adSessionId}:${props.bid.mp4Url}:${props.bid.creativeId}`} {...props} />
);

const styles = StyleSheet.create({ controls: { flexDirection: 'row', alignItems: 'center', gap: 8 } });
