import { useEffect, useState } from 'react';
import { Animated, Easing, Platform } from 'react-native';
import { useReduceMotion } from '#app/platform';

const START_SCALE = 0.9;
const GROW_MS = 500;

/** A scale that grows to 1 when one ad replaces another. The first ad shows at full size. */
export function useSdaAdChangeScale(adKey: string | undefined): Animated.Value {
  const isMotionReduced = useReduceMotion();
  const [held, setHeld] = useState(() => ({ adKey, grows: false, scale: new Animated.Value(1) }));
  if (held.adKey !== adKey) {
    const grows = held.adKey !== undefined && adKey !== undefined && !isMotionReduced;
    setHeld({ adKey, grows, scale: new Animated.Value(grows ? START_SCALE : 1) });
  }
  useEffect(() => {
    if (!held.grows) return;
    const growth = Animated.timing(held.scale, {
      toValue: 1,
      duration: GROW_MS,
      easing: Easing.inOut(Easing.ease),
      useNativeDriver: Platform.OS !== 'web',
    });
    growth.start();
    return () => growth.stop();
  }, [held]);
  return held.scale;
}
