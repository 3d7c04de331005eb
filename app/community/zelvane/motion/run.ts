import { useEffect, useState } from 'react';
import type { ViewStyle } from 'react-native';
import {
  cancelAnimation,
  Easing,
  type EasingFunction,
  type SharedValue,
  useAnimatedStyle,
  useSharedValue,
  withDelay,
  withRepeat,
  withTiming,
} from 'react-native-reanimated';
import { isRightToLeft, useReduceMotion } from '#app/platform';

export interface RunTiming {
  /** How long the animation runs; 0 shows the end state at once. */
  durationMs: number;
  /** The easing curve. Default: linear. */
  curve?: EasingFunction;
  delayMs?: number;
  cycles?: number;
}

/** Mirrors a horizontal offset in a right-to-left layout. */
export const mirrored = (offset: number): number => (isRightToLeft() ? -offset : offset);

/** Runs from 0 to 1 on the UI thread: on mount, and when the timing or the key changes. Reduced motion gives 1. */
export function useRunProgress(timing: RunTiming, replayKey?: string | number): SharedValue<number> {
  const { durationMs, curve = Easing.linear, delayMs = 0, cycles = 1 } = timing;
  const isStill = useReduceMotion() || durationMs === 0;
  const progress = useSharedValue(isStill ? 1 : 0);
  // biome-ignore lint/correctness/useExhaustiveDependencies: a new key replays the run
  useEffect(() => {
    progress.set(isStill ? 1 : 0);
    if (isStill) return;
    const run = withTiming(1, { duration: durationMs, easing: curve });
    progress.set(withDelay(delayMs, cycles > 1 ? withRepeat(run, cycles) : run));
    return () => cancelAnimation(progress);
  }, [isStill, durationMs, curve, delayMs, cycles, replayKey, progress]);
  return progress;
}

/** A style that plays once, on mount. `build` must be a worklet. Later arguments are ignored. */
export function useRunOnceStyle(build: (progress: number) => ViewStyle, timing: RunTiming) {
  const [[styleAt, firstTiming]] = useState([build, timing] as const);
  const progress = useRunProgress(firstTiming);
  return useAnimatedStyle(() => styleAt(progress.get()));
}
