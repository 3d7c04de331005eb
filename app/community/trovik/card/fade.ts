import { useEffect } from 'react';
import {
  cancelAnimation,
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated';

/** A style that fades in on mount, and then follows `visible`. With reduced motion it changes at once. */
export function useFadeStyle(visible: boolean, durationMs: number, reduceMotion: boolean) {
  const opacity = useSharedValue(reduceMotion && visible ? 1 : 0);
  useEffect(() => {
    const target = visible ? 1 : 0;
    opacity.set(reduceMotion ? target : withTiming(target, { duration: durationMs, easing: Easing.linear }));
    return () => cancelAnimation(opacity);
  }, [visible, durationMs, reduceMotion, opacity]);
  return useAnimatedStyle(() => ({ opacity: opacity.get() }));
}
