/*
 * Shows the running total of a series of double taps and takes it away again. The layer subscribes
 * to the shared burst store and mounts the feedback while a burst exists. The feedback holds for
 * 500 ms, fades for 200 ms and then reports back, whereupon the layer clears that burst and
 * unmounts it. A further tap brings a new burst key, which restarts the timing in the same mounted
 * component.
 */
import { useEffect, useState } from 'react';
import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import Animated, {
  cancelAnimation,
  ReduceMotion,
  useAnimatedStyle,
  useSharedValue,
  withDelay,
  withTiming,
} from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import {
  CoreText,
  commonColors,
  defineMessages,
  IconAngleLeft,
  IconAngleRight,
  spacing,
  TIMELINE_DIRECTION,
  useTheme,
} from '#app/components';
import { useLatestRef } from '#app/platform';
import { doubleTapSeekBurst, type SeekBurst, useDoubleTapSeekBurst } from './burst';

const HOLD_MS = 500;
const FADE_MS = 200;
const CHEVRON_SIZE = 24;
/** From the text's baseline up to the chevron's middle, when the chevron stands on the baseline. */
const CHEVRON_MIDDLE = 11.793;
/** The fallback until the text has been measured. */
const USUAL_CAP_HEIGHT = 192 / 11;

/**
 * The keys match the skip directions, since the burst's direction picks the message.
 */
const messages = defineMessages({
  back: { id: 'jLb/C3', defaultMessage: '-{seconds}' },
  forward: { id: 'Awqhvc', defaultMessage: '+{seconds}' },
});

/** Shows the total skip over the tapped half, and fades once the taps stop. */
export function DoubleTapSeekFeedback({ burst, onDone }: { burst: SeekBurst; onDone(): void }) {
  const { direction, seconds, key } = burst;
  const { formatMessage } = useIntl();
  const { textShadowColor, textShadowRadius } = useTheme().textShadow.overlayDropShadow;
  const [capHeight, setCapHeight] = useState(USUAL_CAP_HEIGHT);
  const opacity = useSharedValue(1);
  // The layer passes a new callback with each render. Reading it through a ref keeps it out of the
  // effect's dependencies, where it would restart the fade.
  const latestOnDone = useLatestRef(onDone);

  // biome-ignore lint/correctness/useExhaustiveDependencies: each tap restarts the fade
  useEffect(() => {
    // The animation's callback runs on the UI runtime, so this function is scheduled back onto the
    // React Native one, where the store lives.
    const done = () => latestOnDone.current();
    // A tap may arrive halfway through a fade; the total must be fully visible again before the
    // hold starts.
    opacity.set(1);
    opacity.set(
      withDelay(
        HOLD_MS,
        // Ignores reduced motion: the fade also times the feedback.
        withTiming(0, { duration: FADE_MS, reduceMotion: ReduceMotion.Never }, (finished) => {
          // A cancelled animation reports false here, so a fade cut short by another tap doesn't
          // end the burst.
          if (finished) scheduleOnRN(done);
        }),
        ReduceMotion.Never,
      ),
    );
    // Runs before each restart as well as on unmount.
    return () => cancelAnimation(opacity);
  }, [key, opacity, latestOnDone]);
  const fade = useAnimatedStyle(() => ({ opacity: opacity.get() }));

  const isBack = direction === 'back';
  const Chevron = isBack ? IconAngleLeft : IconAngleRight;
  // Aligns the chevron with the middle of the digits. A positive shift moves it down: with the
  // fallback cap height of about 17.45, that is 11.793 - 8.727, or roughly 3.07.
  const chevron = (
    <View
      style={{
        transform: [{ translateY: CHEVRON_MIDDLE - capHeight / 2 }],
        // A drop shadow follows the chevron's outline, like the digits' text shadow.
        filter: `drop-shadow(0 0 ${textShadowRadius}px ${textShadowColor})`,
      }}
    >
      <Chevron size={CHEVRON_SIZE} fillColor={commonColors.white} />
    </View>
  );
  return (
    <View
      pointerEvents="none"
      aria-hidden
      importantForAccessibility="no-hide-descendants"
      style={[styles.half, isBack ? styles.left : styles.right]}
      testID="double-tap-seek-feedback"
    >
      <Animated.View style={[styles.row, fade]}>
        {isBack && chevron}
        <CoreText
          type="title"
          family="body"
          bold
          colorOverride="white"
          textShadow="overlayDropShadow"
          onTextLayout={({ nativeEvent }) => {
            // Layout may report no lines or no cap height; the previous value then stays, as zero
            // would push the chevron too low.
            const measured = nativeEvent.lines[0]?.capHeight ?? 0;
            if (measured > 0) setCapHeight(measured);
          }}
        >
          {formatMessage(messages[direction], { seconds })}
        </CoreText>
        {!isBack && chevron}
      </Animated.View>
    </View>
  );
}

export function DoubleTapSeekFeedbackLayer({
  testID = 'double-tap-seek-feedback-layer',
}: {
  testID?: string;
}) {
  const burst = useDoubleTapSeekBurst();
  // The returned detach function serves as the effect's cleanup; when the last layer goes, the
  // store drops its burst.
  useEffect(() => doubleTapSeekBurst.attachLayer(), []);
  if (!burst) return null;
  return (
    <View style={StyleSheet.absoluteFill} pointerEvents="none" testID={testID}>
      <DoubleTapSeekFeedback burst={burst} onDone={() => doubleTapSeekBurst.clear(burst)} />
    </View>
  );
}

/**
 * The row's baseline alignment is what the chevron's shift is calculated for; centring the row
 * instead would offset it twice.
 */
const styles = StyleSheet.create({
  half: {
    position: 'absolute',
    top: 0,
    bottom: 0,
    width: '50%',
    alignItems: 'center',
    justifyContent: 'center',
  },
  left: { left: 0 },
  right: { right: 0 },
  row: { flexDirection: 'row', alignItems: 'baseline', gap: spacing.s0300, ...TIMELINE_DIRECTION },
});
