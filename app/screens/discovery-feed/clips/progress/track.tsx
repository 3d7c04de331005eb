import { type RefObject, useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, {
  cancelAnimation,
  Easing,
  ReduceMotion,
  type SharedValue,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated';
import { commonColors } from '#app/components';
import { clock } from '#app/platform';

const SAMPLE_MS = 200;
/** The bar heads for where the clip will be this much later, so it keeps moving between progress events. */
const GLIDE = { duration: 1000, easing: Easing.linear, reduceMotion: ReduceMotion.Never };
/** A larger gap between bar and clip is a seek or a loop. */
const JUMP_SECONDS = 1;

export interface ClipMotion {
  positionRef: RefObject<number>;
  duration: number;
  playing: boolean;
  rate: number;
}

/** The clip's position as a shared value that moves smoothly, without a render. */
export function useGlidingPosition({ positionRef, playing, rate }: ClipMotion): SharedValue<number> {
  const shown = useSharedValue(positionRef.current);
  useEffect(() => {
    if (!playing) return;
    let sampled: number | undefined;
    function sample(): void {
      const position = positionRef.current;
      if (position === sampled) return;
      sampled = position;
      if (Math.abs(shown.get() - position) > JUMP_SECONDS) shown.set(position);
      shown.set(withTiming(position + (rate * GLIDE.duration) / 1000, GLIDE));
    }
    sample();
    const timer = clock().setInterval(sample, SAMPLE_MS);
    return () => {
      clock().clearInterval(timer);
      cancelAnimation(shown);
    };
  }, [positionRef, playing, rate, shown]);
  return shown;
}

interface ProgressTrackProps {
  position: SharedValue<number>;
  duration: number;
  height: number;
}

export function ProgressTrack({ position, duration, height }: ProgressTrackProps) {
  const fill = useAnimatedStyle(() => ({
    transform: [{ scaleX: duration > 0 ? Math.min(position.get() / duration, 1) : 0 }],
  }));
  return (
    <View pointerEvents="none" style={[styles.track, { height, borderRadius: height / 2 }]}>
      <Animated.View style={[styles.fill, fill]} />
    </View>
  );
}

const styles = StyleSheet.create({
  track: { overflow: 'hidden', backgroundColor: 'rgba(255, 255, 255, 0.3)' },
  fill: { flex: 1, transformOrigin: 'left', backgroundColor: commonColors.white },
});
