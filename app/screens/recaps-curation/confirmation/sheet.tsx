import { type ReactNode, useLayoutEffect, useState } from 'react';
import { Animated, Platform, StyleSheet, useWindowDimensions } from 'react-native';
import { useTheme } from '#app/components';
import { clock, isRightToLeft, useLatestRef, useReduceMotion } from '#app/platform';

const SPRING = {
  damping: 26,
  stiffness: 300,
  mass: 0.8,
  restDisplacementThreshold: 0.5,
  restSpeedThreshold: 5,
  useNativeDriver: Platform.OS !== 'web',
};

/** A layer over the whole screen that slides in from the end side, and unmounts once it has slid out. */
export function RecapsCurationConfirmationSheet({
  visible,
  children,
}: {
  visible: boolean;
  children: ReactNode;
}) {
  const backgroundColor = useTheme().colors.backgroundBody;
  const { width } = useWindowDimensions();
  // Read when `visible` changes: a rotation must not replay the slide.
  const latest = useLatestRef({
    hiddenOffset: isRightToLeft() ? -width : width,
    isMotionReduced: useReduceMotion(),
  });
  const [offset] = useState(() => new Animated.Value(visible ? 0 : width));
  const [isMounted, setMounted] = useState(visible);
  if (visible && !isMounted) setMounted(true);

  useLayoutEffect(() => {
    if (!isMounted) return;
    const { hiddenOffset, isMotionReduced } = latest.current;
    if (isMotionReduced) {
      offset.setValue(0);
      setMounted(visible);
      return;
    }
    const spring = Animated.spring(offset, { ...SPRING, toValue: visible ? 0 : hiddenOffset });
    if (!visible) {
      spring.start(({ finished }) => finished && setMounted(false));
      return () => spring.stop();
    }
    offset.setValue(hiddenOffset);
    const frame = clock().requestFrame(() => spring.start());
    return () => {
      clock().cancelFrame(frame);
      spring.stop();
    };
  }, [visible, isMounted, offset, latest]);

  if (!isMounted) return null;
  return (
    <Animated.View
      pointerEvents={visible ? 'auto' : 'none'}
      aria-hidden={!visible}
      style={[StyleSheet.absoluteFill, { backgroundColor, transform: [{ translateX: offset }] }]}
      testID="recaps-curation-confirmation"
    >
      {children}
    </Animated.View>
  );
}
