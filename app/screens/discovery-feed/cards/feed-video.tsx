import { useCallback, useState } from 'react';
import { StyleSheet } from 'react-native';
import Animated from 'react-native-reanimated';
import { VideoPlayer, type VideoPlayerProps } from '../../../player';

/** Lies over the card's picture, which can be seen until the video has one. */
export function FeedVideo(props: Omit<VideoPlayerProps, 'style' | 'onFirstFrame'>) {
  const [hasPicture, setHasPicture] = useState(false);
  const onFirstFrame = useCallback(() => setHasPicture(true), []);
  return (
    <Animated.View
      pointerEvents="none"
      style={[StyleSheet.absoluteFill, styles.fade, { opacity: hasPicture ? 1 : 0 }]}
    >
      <VideoPlayer {...props} style={StyleSheet.absoluteFill} onFirstFrame={onFirstFrame} />
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  fade: { transitionProperty: 'opacity', transitionDuration: '200ms' } as object,
});
