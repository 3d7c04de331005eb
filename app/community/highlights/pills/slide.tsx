/*
 * Animates children in and out, which needs them to outlive their own removal: `shown` holds the
 * last children until the exit is over. `Slide` decides what is mounted and records the motion,
 * while one of two engines moves the view by `present`. If motion is reduced or the engine is
 * "none", a plain view comes and goes at once.
 */
import { type ReactNode, useEffect, useState } from 'react';
import { Animated as BuiltIn, Platform, type StyleProp, View, type ViewStyle } from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import type { AnimationEngine } from '#app/components';
import { clock, useReduceMotion } from '#app/platform';
import { recordCrashAnimation } from '#app/telemetry';

/**
 * Shared by the animations and the unmount timer, so that the children leave as the exit ends.
 */
const DURATION_MS = 180;
const DISTANCE = 24;

interface SlideProps {
  present: boolean;
  style?: StyleProp<ViewStyle>;
  testID?: string;
  children: ReactNode;
}

/** Slides its children up as they appear, and down before they unmount. */
export function Slide({ mode, ...props }: SlideProps & { mode: AnimationEngine }) {
  const { present, ...view } = props;
  const isStill = useReduceMotion() || mode === 'none';
  const [shown, setShown] = useState(present ? props.children : null);
  // Follows the children while present and keeps the last ones afterwards. Setting state during
  // render repeats it with the same props, so the comparison then holds and the loop ends.
  if (present && shown !== props.children) setShown(props.children);
  useEffect(() => {
    if (present) return;
    // Reappearing within the 180 ms cancels this timer, and the view stays mounted.
    const timer = clock().setTimeout(() => setShown(null), DURATION_MS);
    return () => clock().clearTimeout(timer);
  }, [present]);
  const isAnimated = !isStill && Boolean(shown);
  useEffect(() => {
    if (isAnimated) recordCrashAnimation('event_pill', present ? 'in' : 'out');
  }, [isAnimated, present]);

  if (isStill) return present ? <View {...view} /> : null;
  const Engine = mode === 'ui-thread' ? UiThreadSlide : BuiltInSlide;
  return shown && <Engine {...props}>{shown}</Engine>;
}

function UiThreadSlide({ present, style, ...view }: SlideProps) {
  // Starts at 0, so the first mount slides in as well. Halfway, the view is 12 below its place.
  const progress = useSharedValue(0);
  useEffect(() => progress.set(withTiming(present ? 1 : 0, { duration: DURATION_MS })), [present, progress]);
  const motion = useAnimatedStyle(() => ({
    opacity: progress.get(),
    transform: [{ translateY: DISTANCE * (1 - progress.get()) }],
  }));
  return <Animated.View {...view} style={[style, motion]} />;
}

function BuiltInSlide({ present, style, ...view }: SlideProps) {
  const [opacity] = useState(() => new BuiltIn.Value(0));
  useEffect(() => {
    // The web has no native animation driver.
    const useNativeDriver = Platform.OS !== 'web';
    const animation = BuiltIn.timing(opacity, {
      toValue: present ? 1 : 0,
      duration: DURATION_MS,
      useNativeDriver,
    });
    animation.start();
    return () => animation.stop();
  }, [present, opacity]);
  const translateY = opacity.interpolate({ inputRange: [0, 1], outputRange: [DISTANCE, 0] });
  return <BuiltIn.View {...view} style={[style, { opacity, transform: [{ translateY }] }]} />;
}
