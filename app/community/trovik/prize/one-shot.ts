import { useEffect } from 'react';
import { cancelAnimation, Easing, type SharedValue, useSharedValue, withTiming } from 'react-native-reanimated';

/** Runs linearly from 0 to 1 on mount. To replay it, give the component a new key. */
export function useOneShotProgress(durationMs: number): SharedValue<number> {
  const progress = useSharedValue(0);
  useEffect(() => {
    progress.set(withTiming(1, { duration: durationMs, easing: Easing.linear }));
    return () => cancelAnimation(progress);
  }, [durationMs, progress]);
  return progress;
}
