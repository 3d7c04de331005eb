import { useEffect, useState } from 'react';
import { Animated, Easing, LayoutAnimation } from 'react-native';
import { clock, useKeyedState, useReduceMotion } from '#app/platform';
import { STRIP_HEIGHT } from './geometry';
import { timing } from './motion';

const REMOVAL_MS = 250;

/** Drops a thumbnail out of the strip. Once `isRemoved`, leave it out, and its neighbours close the gap. */
export function useRemoval(removingSlug: string | null) {
  const isMotionReduced = useReduceMotion();
  const [progress] = useState(() => new Animated.Value(0));
  const [isRemoved, setRemoved] = useKeyedState(removingSlug, false);

  useEffect(() => {
    progress.setValue(0);
    if (removingSlug === null) return;
    if (isMotionReduced) {
      const frame = clock().requestFrame(() => setRemoved(true));
      return () => clock().cancelFrame(frame);
    }
    const drop = timing(progress, 1, REMOVAL_MS, Easing.out(Easing.cubic));
    drop.start(({ finished }) => {
      if (!finished) return;
      LayoutAnimation.configureNext(LayoutAnimation.create(REMOVAL_MS, 'easeInEaseOut', 'opacity'));
      setRemoved(true);
    });
    return () => drop.stop();
  }, [removingSlug, isMotionReduced, progress, setRemoved]);

  const [removingStyle] = useState(() => ({
    opacity: progress.interpolate({ inputRange: [0, 0.7, 1], outputRange: [1, 1, 0] }),
    transform: [{ translateY: progress.interpolate({ inputRange: [0, 1], outputRange: [0, STRIP_HEIGHT] }) }],
  }));
  return { isRemoved, removingStyle };
}
