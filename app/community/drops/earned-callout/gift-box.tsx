/*
 * Draws the box that the viewer taps, and drives its opening from one shared value. `isOpening`
 * sends `opening` from 0 to 0.5 for the shake and on to 1 for the burst, and `boxStyle` turns that
 * value into tilt, scale and opacity. The end of the animation is not reported, so the parent has
 * to wait `OPENING_MS` itself.
 */
import { useEffect } from 'react';
import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import Animated, {
  cancelAnimation,
  interpolate,
  useAnimatedStyle,
  useSharedValue,
  withSequence,
  withTiming,
} from 'react-native-reanimated';
import { CoreInteractive, defineMessages } from '#app/components';
import { LottieView, useLocalizedLottie } from '#app/components/lottie';
import { useReduceMotion } from '#app/platform';
import { DropBox } from '../views';
import { STARS_ANIMATION } from './stars';

const SHAKE_MS = 700;
const BURST_MS = 400;
/**
 * Both phases together, 700 + 400 = 1100 ms, after which the box has faded out.
 */
export const OPENING_MS = SHAKE_MS + BURST_MS;
/**
 * Also the least height of the revealed rewards, so that they take no less height than the box.
 */
export const ART_HEIGHT = 84;
const BOX_SIZE = 72;

const messages = defineMessages({
  box: { id: 'DropEarned.box', defaultMessage: 'Drop gift box' },
  open: { id: 'DropEarned.open', defaultMessage: 'Open Drop reward' },
});

const styles = StyleSheet.create({
  art: { height: ART_HEIGHT, alignItems: 'center', justifyContent: 'flex-end' },
});

/** The closed box under its stars. While it opens, it shakes and then bursts. */
export function GiftBox({
  isOpening,
  onPress,
  testID,
}: {
  isOpening: boolean;
  onPress(): void;
  testID: string;
}) {
  const { formatMessage } = useIntl();
  const stars = useLocalizedLottie(STARS_ANIMATION).source;
  const reduceMotion = useReduceMotion();
  const opening = useSharedValue(0);
  useEffect(() => {
    if (!isOpening) return;
    opening.set(withSequence(withTiming(0.5, { duration: SHAKE_MS }), withTiming(1, { duration: BURST_MS })));
    return () => cancelAnimation(opening);
  }, [isOpening, opening]);

  const boxStyle = useAnimatedStyle(() => {
    // With reduced motion the box neither tilts nor grows, but its opacity still follows
    // `opening`, so it fades at the same moment.
    const movement = reduceMotion ? 0 : opening.get();
    // The tilt is back at 0 by 0.5, and the clamp holds it there through the burst. At 0.15 it is
    // halfway from -9 to 11, which is 1 degree.
    const degrees = interpolate(movement, [0, 0.1, 0.2, 0.3, 0.4, 0.5], [0, -9, 11, -13, 13, 0], 'clamp');
    return {
      opacity: interpolate(opening.get(), [0.5, 1], [1, 0], 'clamp'),
      transform: [{ rotate: `${degrees}deg` }, { scale: interpolate(movement, [0, 0.5, 1], [1, 0.85, 1.5]) }],
    };
  });
  return (
    <CoreInteractive
      accessibilityRole="button"
      accessibilityLabel={formatMessage(messages.open)}
      onPress={onPress}
      testID={testID}
    >
      <View style={styles.art}>
        <Animated.View style={boxStyle}>
          <DropBox size={BOX_SIZE} alt={formatMessage(messages.box)} />
        </Animated.View>
        {stars && (
          <LottieView source={stars} loop style={StyleSheet.absoluteFill} testID={`${testID}-stars`} />
        )}
      </View>
    </CoreInteractive>
  );
}
