import { useEffect, useState } from 'react';
import { Animated, Easing, Platform } from 'react-native';
import { isRightToLeft, useReduceMotion } from '#app/platform';

const SLIDE_OFFSET = 8;
const DURATION_MS = 160;

/** Fades and slides in a sheet's new page. With direction 1 the page comes from the trailing side. */
export function useSheetPageTransition() {
  const reduceMotion = useReduceMotion();
  const [opacity] = useState(() => new Animated.Value(1));
  /** A new object for each switch, so that the effect restarts. Null at rest. */
  const [transition, setTransition] = useState<{ direction: number } | null>(null);

  useEffect(() => {
    if (!transition) return;
    const animation = Animated.timing(opacity, {
      toValue: 1,
      duration: DURATION_MS,
      easing: Easing.out(Easing.cubic),
      useNativeDriver: Platform.OS !== 'web',
    });
    const frame = requestAnimationFrame(() =>
      animation.start(({ finished }) => {
        if (finished) setTransition((current) => (current === transition ? null : current));
      }),
    );
    return () => cancelAnimationFrame(frame);
  }, [transition, opacity]);
  useEffect(() => () => opacity.stopAnimation(), [opacity]);

  function resetPageTransition(): void {
    opacity.setValue(1);
    setTransition(null);
  }

  function runPageTransition(direction: number, apply: () => void): void {
    apply();
    if (reduceMotion) {
      resetPageTransition();
      return;
    }
    // Setting the value also stops a running animation.
    opacity.setValue(0);
    setTransition({ direction: isRightToLeft() ? -direction : direction });
  }

  const translateX =
    transition &&
    opacity.interpolate({ inputRange: [0, 1], outputRange: [transition.direction * SLIDE_OFFSET, 0] });
  const pageTransitionStyle = translateX ? { opacity, transform: [{ translateX }] } : undefined;
  return { pageTransitionStyle, runPageTransition, resetPageTransition };
}
