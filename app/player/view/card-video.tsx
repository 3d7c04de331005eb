import { useCallback, useState } from 'react';
import { StyleSheet } from 'react-native';
import Animated from 'react-native-reanimated';
import { useRepeat } from '#app/platform';
import { isBlockingPlayerError, mayPlayerErrorPass } from './player-error';
import { type PlaybackError, VideoPlayer, type VideoPlayerProps } from './video-player';

export interface CardVideoProps extends Omit<VideoPlayerProps, 'style'> {
  /** Raise it to load the video again within the same view. */
  attempt?: number;
}

/**
 * A card's video. It fills its parent, whose thumbnail shows through while there is no picture. Most cards have no retry
 * button, so a failed video reloads by itself.
 */
export function CardVideo({ attempt = 0, ...props }: CardVideoProps) {
  const { onFirstFrame, onPlaybackError } = props;
  const [hasPicture, setHasPicture] = useState(false);
  const [hasFailed, setFailed] = useState(false);
  const [run, setRun] = useState(0);
  const onPicture = useCallback(() => {
    setHasPicture(true);
    setFailed(false);
    onFirstFrame?.(undefined);
  }, [onFirstFrame]);
  const onError = useCallback(
    (error: PlaybackError) => {
      setFailed(!error.willRetry && isBlockingPlayerError(error) && mayPlayerErrorPass(error));
      if (error.reason === 'offline') setHasPicture(false);
      onPlaybackError?.(error);
    },
    [onPlaybackError],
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
