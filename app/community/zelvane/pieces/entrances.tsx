import { Children, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, { interpolate } from 'react-native-reanimated';
import { EASE_IN_OUT, useRunOnceStyle } from '../motion';

const RISE_MS = 385;
const STAGGER_MS = 30;

interface WrapperProps {
  children?: ReactNode;
  testID?: string;
}

function RisingChild({ index, fadeInSlow, children }: WrapperProps & { index: number; fadeInSlow: boolean }) {
  const style = useRunOnceStyle(
    (at) => {
      'worklet';
      const opacity = fadeInSlow
        ? interpolate(at, [0, 0.43, 0.55, 0.8, 1], [0, 0, 0.5, 1, 1])
        : interpolate(at, [0, 0.001, 1], [0, 1, 1]);
      const translateY = interpolate(
        at,
        [0, 0.25, 0.43, 0.4375, 0.445, 0.55, 1],
        [60, 60, 53.76, 34.02, 18.42, 2.7, 0],
      );
      return { opacity, transform: [{ translateY }] };
    },
    { durationMs: RISE_MS, delayMs: STAGGER_MS * index },
  );
  return <Animated.View style={[styles.child, style]}>{children}</Animated.View>;
}

interface AnimatedSectionProps {
  children?: ReactNode;
  fadeInSlow?: boolean;
  direction?: 'row' | 'column';
  /** A new key replays the entrance. */
  animationKey?: string | number;
}

/** Brings its children in from below, one after the other. */
export function ZelvaneAnimatedSection(props: AnimatedSectionProps) {
  const { children, fadeInSlow = false, direction = 'row', animationKey = '' } = props;
  return (
    <View style={styles[direction]}>
      {Children.toArray(children).map((child, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: the position decides the delay
        <RisingChild key={`${animationKey}:${index}`} index={index} fadeInSlow={fadeInSlow}>
          {child}
        </RisingChild>
      ))}
    </View>
  );
}

/** Fades a panel in while it rises a little. */
export function ZelvanePanelTransition({ children, testID }: WrapperProps) {
  const style = useRunOnceStyle(
    (at) => {
      'worklet';
      return { opacity: at, transform: [{ translateY: 6 * (1 - at) }] };
    },
    { durationMs: 300, curve: EASE_IN_OUT },
  );
  return (
    <Animated.View style={[styles.panel, style]} testID={testID}>
      {children}
    </Animated.View>
  );
}

/** Fades its content in while it grows to twice its size, or to 1.2 times when condensed. */
export function ZelvaneScaleIn({
  children,
  condensed = false,
  testID,
}: WrapperProps & { condensed?: boolean }) {
  const growth = condensed ? 0.2 : 1;
  const style = useRunOnceStyle(
    (at) => {
      'worklet';
      return { opacity: at, transform: [{ scale: 1 + growth * at }] };
    },
    { durationMs: 2000, curve: EASE_IN_OUT },
  );
  return (
    <Animated.View style={style} testID={testID}>
      {children}
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 8 },
  column: { alignItems: 'center', gap: 2 },
  child: { flexShrink: 1, maxWidth: '100%' },
  panel: { alignSelf: 'stretch' },
});
