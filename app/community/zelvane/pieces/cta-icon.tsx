import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';
import Animated, { interpolate, useAnimatedStyle } from 'react-native-reanimated';
import { useRunProgress } from '../motion';
import { Picture } from './picture';

export const GIFT_ICON_SIZE = 40;
export const CHEST_ICON_SIZE = 34;

const TIMINGS = { pulse: { durationMs: 2000, cycles: 2 }, wiggle: { durationMs: 500, cycles: 4 } };

export interface ZelvaneCtaIconProps {
  /** The icon's image. Without one, the children are the icon. */
  uri?: string;
  children?: ReactNode;
  size: number;
  motion: keyof typeof TIMINGS;
  animationKey: string;
  testID?: string;
}

/** An icon that pulses or wiggles a few times and then rests. */
export function ZelvaneCtaIcon({ uri, children, size, motion, animationKey, testID }: ZelvaneCtaIconProps) {
  const progress = useRunProgress(TIMINGS[motion], animationKey);
  const style = useAnimatedStyle(() => {
    const at = progress.get();
    const scale = motion === 'pulse' ? interpolate(at, [0, 0.5, 1], [1, 1.25, 1]) : 1;
    const degrees = motion === 'pulse' ? 0 : interpolate(at, [0, 0.25, 0.75, 1], [0, 5, -5, 0]);
    return { transform: [{ scale }, { rotate: `${degrees}deg` }] };
  });
  return (
    <Animated.View style={[styles.box, { width: size, height: size }, style]} testID={testID}>
      {uri ? <Picture uri={uri} size={size} /> : children}
    </Animated.View>
  );
}

const styles = StyleSheet.create({ box: { alignItems: 'center', justifyContent: 'center' } });
