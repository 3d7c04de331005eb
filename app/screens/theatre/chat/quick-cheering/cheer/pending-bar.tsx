/*
 * Draws the countdown of a cheer that has not gone out yet, as one pressable bar that cancels,
 * pauses and resumes it. A single shared value drives both the draining background and the ring,
 * so the two can't drift apart. Nothing is sent from here when that value reaches 0: the bar only
 * displays the time that its props describe, and their owner has to do the real timing.
 */
import { useEffect } from 'react';
import { useIntl } from 'react-intl';
import { Pressable, StyleSheet, View } from 'react-native';
import Animated, {
  cancelAnimation,
  Easing,
  ReduceMotion,
  type SharedValue,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated';
import {
  CoreText,
  clampAnimationDurationMs,
  commonColors,
  defineMessages,
  IconClose,
  radii,
  spacing,
  startSide,
  useTheme,
} from '#app/components';
import { clock, useAnnouncement } from '#app/platform';
import { CountdownRing } from './countdown-ring';

/**
 * Exported because the cheer page reserves the same height for its footer.
 */
export const PENDING_BAR_HEIGHT = 50;
/**
 * A press shorter than this cancels the cheer. A longer one holds it, and Pressable then doesn't
 * call onPress when the finger lifts.
 */
const HOLD_DELAY_MS = 300;

const messages = defineMessages({
  running: { id: 'PendingCheer.running', defaultMessage: 'Tap to cancel, hold to pause' },
  // The countdown stands still.
  paused: { id: 'PendingCheer.paused', defaultMessage: 'Paused' },
  pause: { id: 'PendingCheer.pause', defaultMessage: 'Pause' },
  resume: { id: 'PendingCheer.resume', defaultMessage: 'Resume' },
});

interface Countdown {
  startedAtMs: number;
  durationMs: number;
  paused: boolean;
}

/** The part of the countdown that is left, from 1 to 0. It runs on the UI thread, without renders. */
function useTimeLeftFraction({ startedAtMs, durationMs, paused }: Countdown): SharedValue<number> {
  const fraction = useSharedValue(1);
  useEffect(() => {
    // Worked out from the clock on each run, so a late mount or a resume starts at the right
    // point: with a duration of 4000 and 1000 already gone, leftMs is 3000 and the fraction starts
    // at 0.75. The clamp covers a run that comes after the end.
    const leftMs = Math.max(0, startedAtMs + durationMs - clock().now());
    fraction.set(durationMs > 0 ? leftMs / durationMs : 0);
    // A paused bar keeps the fraction just set. The time held isn't counted here, so to resume
    // from the same point the owner has to move startedAtMs on by the length of the hold.
    if (paused || leftMs === 0) return;
    const duration = clampAnimationDurationMs(leftMs);
    // Ignores reduced motion: the movement conveys the remaining time.
    fraction.set(withTiming(0, { duration, easing: Easing.linear, reduceMotion: ReduceMotion.Never }));
    // Stops the old animation before the next run sets a new fraction, and on unmount.
    return () => cancelAnimation(fraction);
  }, [startedAtMs, durationMs, paused, fraction]);
  return fraction;
}

interface PendingCheerBarProps extends Countdown {
  label: string;
  onCancel(): void;
  onHold(): void;
  onRelease(): void;
}

/** A stack that waits to be sent. A press cancels it, and a long press holds its countdown. */
export function PendingCheerBar({ label, onCancel, onHold, onRelease, ...countdown }: PendingCheerBarProps) {
  const { paused } = countdown;
  const { formatMessage } = useIntl();
  const { colors } = useTheme();
  const fraction = useTimeLeftFraction(countdown);
  useAnnouncement(label);
  // onPressOut also fires after a short tap, so onRelease gets called when nothing is held and has
  // to cope with that.
  return (
    <Pressable
      onPress={onCancel}
      onLongPress={onHold}
      onPressOut={onRelease}
      delayLongPress={HOLD_DELAY_MS}
      accessibilityRole="button"
      // A screen reader can't keep a finger down, so its action toggles the hold.
      accessibilityActions={[
        { name: 'longpress', label: formatMessage(paused ? messages.resume : messages.pause) },
      ]}
      onAccessibilityAction={paused ? onRelease : onHold}
      style={[styles.bar, { backgroundColor: colors.fillBrand }]}
      testID="quick-cheer-pending"
    >
      <DrainFill fraction={fraction} />
      <CountdownRing fraction={fraction} color={colors.buttonPrimaryTextColor}>
        <IconClose size={14} fillColor="buttonPrimaryTextColor" />
      </CountdownRing>
      <View style={styles.texts}>
        <CoreText bold tabularNums colorOverride="buttonPrimaryTextColor">
          {label}
        </CoreText>
        <CoreText type="caption" colorOverride="buttonPrimaryTextColor">
          {formatMessage(paused ? messages.paused : messages.running)}
        </CoreText>
      </View>
    </Pressable>
  );
}

function DrainFill({ fraction }: { fraction: SharedValue<number> }) {
  // A scale shrinks towards the centre by default. The transform origin moves that point to the
  // side that startSide returns, so the fill drains towards one edge.
  const drained = useAnimatedStyle(() => ({ transform: [{ scaleX: fraction.get() }] }));
  return (
    <Animated.View
      style={[styles.drain, { transformOrigin: startSide() }, drained]}
      testID="quick-cheer-pending-drain"
    />
  );
}

const styles = StyleSheet.create({
  bar: {
    minHeight: PENDING_BAR_HEIGHT,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: spacing.s0150,
    paddingHorizontal: spacing.s0200,
    borderRadius: radii.large,
    overflow: 'hidden',
    userSelect: 'none',
  },
  // The ring stays in place while the texts change.
  texts: { minWidth: 170, flexShrink: 1 },
  drain: { ...StyleSheet.absoluteFill, backgroundColor: commonColors.opacWhite5, pointerEvents: 'none' },
});
