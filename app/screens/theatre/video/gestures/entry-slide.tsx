/*
 * Slides its children up once after mounting, if asked to and if motion isn't reduced. The hook
 * starts the offset at the window's height, an effect runs it to 0, and the end of that run sets
 * the state that fixes the container in place.
 */
import { type ReactNode, useEffect, useState } from 'react';
import { StyleSheet, useWindowDimensions } from 'react-native';
import Animated, {
  cancelAnimation,
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { LAYOUT_ONLY_A11Y } from '#app/components';
import { useReduceMotion } from '#app/platform';

const ENTRY = { duration: 300, easing: Easing.inOut(Easing.ease) };

/** Raises the theatre from the window's bottom edge. Only the first render's `animateEntry` counts. */
export function useTheatreEntryAnimation(animateEntry: boolean) {
  const isMotionReduced = useReduceMotion();
  const { height } = useWindowDimensions();
  const [isAnimated] = useState(animateEntry);
  // Starts at the full height, so that the first frame doesn't show the content in its final
  // place.
  const offset = useSharedValue(isAnimated && !isMotionReduced ? height : 0);
  const [hasFinished, setFinished] = useState(false);

  useEffect(() => {
    if (!isAnimated) return;
    if (isMotionReduced) return offset.set(0);
    offset.set(
      withTiming(0, ENTRY, (finished) => {
        // The animation's callback runs on the UI thread, so the state change must be scheduled on
        // the React Native one. A cancelled run arrives with `finished` false and doesn't count.
        if (finished) scheduleOnRN(setFinished, true);
      }),
    );
    return () => cancelAnimation(offset);
  }, [isAnimated, isMotionReduced, offset]);

  return { translateY: isAnimated ? offset : null, settled: isMotionReduced || hasFinished };
}

/** The container of the theatre's content, which can slide up when the theatre opens. */
export function TheatreEntrySlide({
  animateEntry,
  children,
}: {
  animateEntry: boolean;
  children?: ReactNode;
}) {
  const { translateY, settled } = useTheatreEntryAnimation(animateEntry);
  // Once settled, the transform is a constant 0, whatever the offset holds.
  const rising = useAnimatedStyle(() => ({
    transform: [{ translateY: translateY && !settled ? translateY.get() : 0 }],
  }));
  return (
    <Animated.View {...LAYOUT_ONLY_A11Y} style={[styles.fill, translateY && rising]} testID="theatre-screen">
      {children}
    </Animated.View>
  );
}

const styles = StyleSheet.create({ fill: { flex: 1 } });
