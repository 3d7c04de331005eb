/*
 * Wraps the player in a layer that fades in at the first frame, and rebuilds the player on
 * reconnecting after a failure that it won't retry itself. Errors still reach the caller's
 * `onPlaybackError`.
 */
import { useCallback, useRef, useState } from 'react';
import { StyleSheet } from 'react-native';
import Animated from 'react-native-reanimated';
import { type PlaybackError, VideoPlayer, type VideoPlayerProps } from '#app/player';
import { useOnReconnect } from './use-on-reconnect';

/** A card's video. The thumbnail beneath shows through until the first frame. */
export function FeedVideo({ onPlaybackError, ...props }: Omit<VideoPlayerProps, 'style' | 'onFirstFrame'>) {
  const [hasPicture, setHasPicture] = useState(false);
  const onFirstFrame = useCallback(() => setHasPicture(true), []);
  const [run, setRun] = useState(0);
  // A ref is enough, because a failure changes nothing on screen until the reconnect.
  const hasFailed = useRef(false);
  const onError = useCallback(
    (error: PlaybackError) => {
      // A later error that will be retried clears the mark, which leaves recovery to the player.
      hasFailed.current = !error.willRetry;
      onPlaybackError?.(error);
    },
    [onPlaybackError],
  );
  useOnReconnect(() => {
    if (!hasFailed.current) return;
    hasFailed.current = false;
    setHasPicture(false);
    // The new `key` makes React mount a fresh player. The picture was reset just before, so the
    // thumbnail shows again until that player has a frame.
    setRun(run + 1);
  });
  return (
    <Animated.View
      pointerEvents="none"
      style={[StyleSheet.absoluteFill, styles.fade, { opacity: hasPicture ? 1 : 0 }]}
    >
      <VideoPlayer
        key={run}
        {...props}
        style={StyleSheet.absoluteFill}
        onFirstFrame={onFirstFrame}
        onPlaybackError={onError}
      />
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  fade: { transitionProperty: 'opacity', transitionDuration: '200ms' } as object,
});
