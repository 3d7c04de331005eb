import { useCallback, useRef, useState } from 'react';
import { StyleSheet } from 'react-native';
import Animated from 'react-native-reanimated';
import { useInterval, useRepeat } from '#app/platform';
import type { PlaybackState } from './native-view';
import { isBlockingPlayerError, mayPlayerErrorPass } from './player-error';
import { type PlaybackError, VideoPlayer, type VideoPlayerProps } from './video-player';

/** How long a load or a stall may stand still after a pause that passed for the engine's own. */
const MAX_STANDSTILL_MS = 5000;

export interface CardVideoProps extends Omit<VideoPlayerProps, 'style'> {
  /** Raise it to load the video again within the same view. */
  attempt?: number;
}

/**
 * Calls the player's state handlers with "paused" when the phone has refused to play, as during a call. Its pause can come with
 * the load, and then passes for a stop by which some engines begin. No other report would follow, and the card would load for ever.
 */
function useRefusedPlay({ onPlaybackStateChanged, onPlaybackTransition }: VideoPlayerProps) {
  const state = useRef<PlaybackState>('idle');
  const [isStill, setStill] = useState(false);
  const onState = useCallback(
    (next: PlaybackState) => {
      state.current = next;
      setStill(false);
      onPlaybackStateChanged?.(next);
    },
    [onPlaybackStateChanged],
  );
  const onFalsePause = useCallback(
    () => setStill(state.current === 'loading' || state.current === 'buffering'),
    [],
  );
  useInterval(isStill ? MAX_STANDSTILL_MS : null, () => {
    onState('paused');
    onPlaybackTransition?.({ state: 'paused', occurredAtMs: Number.NaN });
  });
  const onError = useCallback(() => {
    state.current = 'idle';
    setStill(false);
  }, []);
  return { onError, handlers: { onPlaybackStateChanged: onState, onFalsePause } };
}

/**
 * A card's video. It fills its parent, whose thumbnail shows through while there is no picture. Most cards have no retry
 * button, so a failed video reloads by itself.
 */
export function CardVideo({ attempt = 0, ...props }: CardVideoProps) {
  const { content, onFirstFrame, onPlaybackError } = props;
  const isLive = content.type === 'live';
  const [hasPicture, setHasPicture] = useState(false);
  const [hasFailed, setFailed] = useState(false);
  const [run, setRun] = useState(0);
  const { onError: onEngineError, handlers } = useRefusedPlay(props);
  const onPicture = useCallback(() => {
    setHasPicture(true);
    setFailed(false);
    onFirstFrame?.(undefined);
  }, [onFirstFrame]);
  const onError = useCallback(
    (error: PlaybackError) => {
      onEngineError();
      // A server that restarts refuses good tokens for a while, and each load of a live stream can get a new one.
      const mayPass = mayPlayerErrorPass(error) || (isLive && error.reason === 'unauthorized');
      setFailed(!error.willRetry && isBlockingPlayerError(error) && mayPass);
      if (error.reason === 'offline') setHasPicture(false);
      onPlaybackError?.(error);
    },
    [isLive, onPlaybackError, onEngineError],
  );
  useRepeat(hasFailed, () => {
    setFailed(false);
    setHasPicture(false);
    setRun((count) => count + 1);
  });
  return (
    <Animated.View
      pointerEvents="none"
      style={[StyleSheet.absoluteFill, styles.fade, { opacity: hasPicture ? 1 : 0 }]}
    >
      <VideoPlayer
        key={run + attempt}
        {...props}
        {...handlers}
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
