import { useCallback } from 'react';
import { useSharedValue, withTiming } from 'react-native-reanimated';
import { useAnimationEngine } from '#app/components';
import { useLatestRef, useReduceMotion } from '#app/platform';
import { type CrashAnimationFeature, recordCrashAnimation } from '#app/telemetry';

/** An animated value that starts at 0. With reduced motion or the engine "none" it jumps to its target. */
export function usePickerMotion(feature: CrashAnimationFeature, duration: number) {
  const value = useSharedValue(0);
  const engine = useAnimationEngine();
  const isStill = useLatestRef(useReduceMotion() || engine === 'none');
  const moveTo = useCallback(
    (target: number) => {
      if (!isStill.current) recordCrashAnimation(feature);
      value.set(isStill.current ? target : withTiming(target, { duration }));
    },
    [value, isStill, feature, duration],
  );
  return [value, moveTo] as const;
}
