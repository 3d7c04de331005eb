import { useCallback, useEffect, useState } from 'react';
import { StyleSheet } from 'react-native';
import Animated from 'react-native-reanimated';
import { clock, createBackoff, useOnReconnect } from '#app/platform';
import { isBlockingPlayerError } from './player-error';
import { type PlaybackError, VideoPlayer, type VideoPlayerProps } from './video-player';

/** Failures that may pass by themselves, unlike a refusal. */
const PASSING_REASONS = new Set(['network', 'unknown']);

export interface CardVideoProps extends Omit<VideoPlayerProps, 'style'> {
  /** Raise it to load the video again within the same view. */
  attempt?: number;
}

/**
 * A card's video. It fills its parent, whose thumbnail shows through while there is no picture. Most cards have no retry
 * button, so a failed video reloads by itself: with back-off, and at once when the device is back online.
 */
export function CardVideo({ attempt = 0, ...props }: CardVideoProps) {
  const { onFirstFrame, onPlaybackError } = props;
  const [hasPicture, setHasPicture] = useState(false);
  const [hasFailed, setFailed] = useState(false);
  const [run, setRun] = useState(0);
  const [backoff] = useState(() => createBackoff({ baseMs: 5000, capMs: 60_000 }));
  const onPicture = useCallback(() => {
    setHasPicture(true);
    setFailed(false);
    backoff.reset();
    onFirstFrame?.(undefined);
  }, [backoff, onFirstFrame]);
  const onError = useCallback(
    (error: PlaybackError) => {
      setFailed(!error.willRetry && isBlockingPlayerError(error) && PASSING_REASONS.has(error.reason));
      if (error.reason === 'offline') setHasPicture(false);
      onPlaybackError?.(error);
    },
    [onPlaybackError],
  );
  const reload = useCallback(() => {
    setFailed(false);
    setHasPicture(false);
    setRun((count) => count + 1);
  }, []);
  useEffect(() => {
    if (!hasFailed) return;
    const timer = clock().setTimeout(reload, backoff.next());
    return () => clock().clearTimeout(timer);
  }, [hasFailed, reload, backoff]);
  useOnReconnect(() => {
    if (hasFailed) reload();
  });
  return (
    <Animated.View
      pointerEvents="none"
      style={[StyleSheet.absoluteFill, styles.fade, { opacity: hasPicture ? 1 : 0 }]}
    >
      <VideoPlayer
        key={run + attempt}
        {...props}
        style={StyleSheet.absoluteFill}
        onFirstFrame={onPicture}
        onPlaybackError={onError}
      />
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  fade: { transitionProperty: 'opacity', transitionDuration: '200ms' } as object,
});
