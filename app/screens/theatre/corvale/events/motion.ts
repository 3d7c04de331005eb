import { useEffect, useState } from 'react';
import { Animated, Easing, type EasingFunction, Platform } from 'react-native';
import {
  cancelAnimation,
  Easing as LibraryEasing,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { useLatestRef } from '#app/platform';

const MOTION_MS = 300;
const CURVE = [0.6, 0, 0.4, 1] as const;
const BUILT_IN_EASING = Easing.bezier(...CURVE);
const LIBRARY_TIMING = { duration: MOTION_MS, easing: LibraryEasing.bezier(...CURVE) };

export const BUILT_IN_DRIVER = { useNativeDriver: Platform.OS !== 'web', isInteraction: false };

interface Tween {
  /** The value at mount. Defaults to the first target. */
  from?: number;
  /** Called when the value reaches a target without being interrupted. */
  onEnd?(): void;
}

/** A built-in animated value that runs to each new `target` from wherever it is. */
export function useBuiltInTween(
  target: number,
  { from = target, onEnd, easing = BUILT_IN_EASING }: Tween & { easing?: EasingFunction } = {},
): Animated.Value {
  const [value] = useState(() => new Animated.Value(from));
  const latestOnEnd = useLatestRef(onEnd);
  useEffect(() => {
    const animation = Animated.timing(value, {
      toValue: target,
      duration: MOTION_MS,
      easing,
      ...BUILT_IN_DRIVER,
    });
    animation.start(({ finished }) => finished && latestOnEnd.current?.());
    return () => animation.stop();
  }, [value, target, easing, latestOnEnd]);
  return value;
}

/** A shared value that runs to each new `target` from wherever it is. */
export function useLibraryTween(target: number, { from = target, onEnd }: Tween = {}) {
  const value = useSharedValue(from);
  const latestOnEnd = useLatestRef(onEnd);
  useEffect(() => {
    let isCurrent = true;
    const report = () => isCurrent && latestOnEnd.current?.();
    value.set(
      withTiming(target, LIBRARY_TIMING, (finished) => {
        'worklet';
        if (finished) scheduleOnRN(report);
      }),
    );
    return () => {
      isCurrent = false;
      cancelAnimation(value);
    };
  }, [value, target, latestOnEnd]);
  return value;
}
