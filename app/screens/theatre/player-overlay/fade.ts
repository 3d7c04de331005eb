import { useEffect, useState } from 'react';
import { cancelAnimation, useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';

const FADE_IN_MS = 150;
const FADE_OUT_MS = 100;

/** Fades the controls in and out, and keeps them mounted until the fade-out has ended. */
export function useControlsFade(isVisible: boolean, fadeInMs = FADE_IN_MS, fadeOutMs = FADE_OUT_MS) {
  const opacity = useSharedValue(isVisible ? 1 : 0);
  const [isFadedOut, setFadedOut] = useState(!isVisible);
  if (isVisible && isFadedOut) setFadedOut(false);
  useEffect(() => {
    opacity.set(
      withTiming(isVisible ? 1 : 0, { duration: isVisible ? fadeInMs : fadeOutMs }, (finished) => {
        if (finished && !isVisible) scheduleOnRN(setFadedOut, true);
      }),
    );
    return () => cancelAnimation(opacity);
  }, [isVisible, opacity, fadeInMs, fadeOutMs]);
  const style = useAnimatedStyle(() => ({ opacity: opacity.get() }));
  return { isMounted: isVisible || !isFadedOut, style };
}
