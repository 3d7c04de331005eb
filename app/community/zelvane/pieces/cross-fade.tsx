import { type ReactNode, useEffect } from 'react';
import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import Animated, {
  cancelAnimation,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated';
import { useCollapsableChurnyWrapper } from '#app/components';
import { useReduceMotion } from '#app/platform';
import { EASE_IN_OUT } from '../motion';

const FADE = { duration: 1000, easing: EASE_IN_OUT };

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
    opacity.set(reduceMotion ? target : withTiming(target, FADE));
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
