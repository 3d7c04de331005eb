import { useEffect, useRef } from 'react';
import {
  cancelAnimation,
  Easing,
  type SharedValue,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated';
import { useReduceMotion } from '#app/platform';

const GLIDE = { duration: 2000, easing: Easing.bezier(0.33, 0, 0.1, 1) };
/** The largest change that isn't animated: one percent, and a little more because of floating-point rounding. */
const SNAP_THRESHOLD = 0.010_001;

/** "plain" shows the base alone, "filled" a complete level. */
export type BackgroundMode = 'plain' | 'progress' | 'filled';

/** The fill's horizontal scale. It glides within a level, and jumps when the level or the mode changes. */
export function useProgressScale(mode: BackgroundMode, fraction: number, level: number): SharedValue<number> {
  const reduceMotion = useReduceMotion();
  const scale = useSharedValue(fraction);
  const seen = useRef({ mode, fraction, level });
  useEffect(() => {
    const last = seen.current;
    seen.current = { mode, fraction, level };
    if (mode !== 'progress') return;
    const isSmall = Math.abs(fraction - last.fraction) <= SNAP_THRESHOLD;
    const jumps = reduceMotion || last.mode !== 'progress' || last.level !== level || isSmall;
    scale.set(jumps ? fraction : withTiming(fraction, GLIDE));
    return () => cancelAnimation(scale);
  }, [mode, fraction, level, reduceMotion, scale]);
  return scale;
}
