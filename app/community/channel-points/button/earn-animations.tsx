import { type ReactNode, useEffect, useState } from 'react';
import { StyleSheet, Text } from 'react-native';
import Animated, {
  cancelAnimation,
  Easing,
  interpolate,
  useAnimatedStyle,
  useSharedValue,
  withDelay,
  withSequence,
  withTiming,
} from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { MAX_FONT_SIZE_MULTIPLIER, useTheme } from '#app/components';
import { clock, useReduceMotion } from '#app/platform';
import type { PointsAnimation } from '../model';

/** How long an announcement stays active. */
export const FLOAT_DURATION_MS = 1500;
const BURST_MS = 830;
const PULSE_STEP_MS = 200;
const EASE_OUT = Easing.out(Easing.quad);

const styles = StyleSheet.create({
  burst: { position: 'absolute', top: 0, start: 0, borderWidth: 2, pointerEvents: 'none' },
  float: { position: 'absolute', top: -4, start: '100%', marginStart: 2, width: 64, pointerEvents: 'none' },
});

/** The announcement to show now. One that predates the mount, or arrives while suppressed, never plays. */
export function useActivePointsAnimation(
  latest: PointsAnimation | null,
  suppress: boolean,
): PointsAnimation | null {
  const [seenKey, setSeenKey] = useState(latest?.key);
  const [active, setActive] = useState<PointsAnimation | null>(null);
  if (latest && latest.key !== seenKey) {
    setSeenKey(latest.key);
    setActive(latest);
  } else if (suppress && active) {
    setActive(null);
  }
  useEffect(() => {
    if (!active) return;
    const timer = clock().setTimeout(() => setActive(null), FLOAT_DURATION_MS);
    return () => clock().clearTimeout(timer);
  }, [active]);
  return suppress ? null : active;
}

interface OneShotProps {
  /** Called when the animation ends. Keep it stable: a new callback restarts the animation. */
  onComplete?(): void;
}

/** Runs from 0 to 1 once per mount. With reduce motion on it jumps to the end. */
function useOneShotProgress(duration: number, onComplete: OneShotProps['onComplete']) {
  const reduceMotion = useReduceMotion();
  const progress = useSharedValue(0);
  useEffect(() => {
    if (reduceMotion) {
      progress.set(1);
      onComplete?.();
      return;
    }
    progress.set(
      withTiming(1, { duration, easing: EASE_OUT }, (isFinished) => {
        if (isFinished && onComplete) scheduleOnRN(onComplete);
      }),
    );
    return () => cancelAnimation(progress);
  }, [reduceMotion, duration, onComplete, progress]);
  return progress;
}

/** A ring that bursts outwards from its container's corner. */
export function PointsExplodeBurst({ size, onComplete }: OneShotProps & { size: number }) {
  const borderColor = useTheme().colors.fillBrand;
  const progress = useOneShotProgress(BURST_MS, onComplete);
  const motion = useAnimatedStyle(() => ({
    opacity: interpolate(progress.get(), [0, 0.15, 1], [0, 0.7, 0]),
    transform: [{ scale: interpolate(progress.get(), [0, 1], [0.3, 2.2]) }],
  }));
  return (
    <Animated.View
      style={[styles.burst, { width: size, height: size, borderRadius: size / 2, borderColor }, motion]}
      aria-hidden
      testID="channel-points-explode-burst"
    />
  );
}

/** A label that floats up beside its container. */
export function PointsFloatText({ text, color, onComplete }: OneShotProps & { text: string; color: string }) {
  const { fontFamily, fontSize } = useTheme();
  const progress = useOneShotProgress(FLOAT_DURATION_MS, onComplete);
  const motion = useAnimatedStyle(() => ({
    opacity: interpolate(progress.get(), [0, 0.2, 0.8, 1], [0, 1, 1, 0]),
    transform: [{ translateY: -18 * progress.get() }],
  }));
  return (
    <Animated.View style={[styles.float, motion]} testID="channel-points-float-text">
      <Text
        numberOfLines={1}
        maxFontSizeMultiplier={MAX_FONT_SIZE_MULTIPLIER}
        style={{ color, fontFamily: fontFamily.bodySemibold, fontSize: fontSize.base }}
      >
        {text}
      </Text>
    </Animated.View>
  );
}

interface PointsPulseProps {
  /** A new value plays one pulse. */
  playKey: unknown;
  delayMs?: number;
  children?: ReactNode;
}

export function PointsPulse({ playKey, delayMs = 0, children }: PointsPulseProps) {
  const reduceMotion = useReduceMotion();
  const scale = useSharedValue(1);
  useEffect(() => {
    if (playKey === undefined || playKey === null || reduceMotion) return;
    const up = withTiming(1.3, { duration: PULSE_STEP_MS, easing: EASE_OUT });
    const down = withTiming(1, { duration: PULSE_STEP_MS, easing: Easing.quad });
    scale.set(withDelay(delayMs, withSequence(up, down)));
    return () => scale.set(1);
  }, [playKey, delayMs, reduceMotion, scale]);
  const motion = useAnimatedStyle(() => ({ transform: [{ scale: scale.get() }] }));
  return <Animated.View style={motion}>{children}</Animated.View>;
}
