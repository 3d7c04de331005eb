import { type ReactNode, useEffect } from 'react';
import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import Animated, {
  cancelAnimation,
  useAnimatedStyle,
  useSharedValue,
  withDelay,
  withTiming,
} from 'react-native-reanimated';
import { useCollapsableChurnyWrapper } from '#app/components';
import { useReduceMotion } from '#app/platform';
import { EASE_IN_OUT } from '../motion';

/** Half of a change: one content leaves before the other comes, so that their texts never lie on each other. */
const FADE = { duration: 500, easing: EASE_IN_OUT };

interface CrossFadeProps {
  children?: ReactNode;
  /** Whether the content shows. False hides it from touches and screen readers at once, while it still fades. */
  visible: boolean;
  style?: StyleProp<ViewStyle>;
  testID?: string;
}

export function ZelvaneCrossFade({ children, visible, style, testID }: CrossFadeProps) {
  const target = visible ? 1 : 0;
  const reduceMotion = useReduceMotion();
  const opacity = useSharedValue(target);
  useEffect(() => {
    const fade = withTiming(target, FADE);
    opacity.set(reduceMotion ? target : target === 1 ? withDelay(FADE.duration, fade) : fade);
    return () => cancelAnimation(opacity);
  }, [target, reduceMotion, opacity]);
  const fade = useAnimatedStyle(() => ({ opacity: opacity.get() }));
  return (
    <Animated.View
      collapsable={useCollapsableChurnyWrapper()}
      style={[style, fade, !visible && styles.inert]}
      aria-hidden={!visible}
      testID={testID}
    >
      {children}
    </Animated.View>
  );
}

const styles = StyleSheet.create({ inert: { pointerEvents: 'none' } });
