import { useEffect } from 'react';
import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import Animated, {
  cancelAnimation,
  useAnimatedStyle,
  useSharedValue,
  withDelay,
  withRepeat,
  withSequence,
  withTiming,
} from 'react-native-reanimated';
import { CoreText, IconNotificationInfo, IconWhatsHot, Tooltip } from '#app/components';
import { useReduceMotion } from '#app/platform';
import { streakMessages as messages } from './streak-texts';
import { layout } from './styles';

const ICON_SIZE = 17;
const STEP_MS = 1000;

const styles = StyleSheet.create({ zero: { alignItems: 'center', justifyContent: 'center' } });

function Flame() {
  return (
    <IconWhatsHot size={ICON_SIZE} fillColor="fillWarn" title={useIntl().formatMessage(messages.name)} />
  );
}

/** The count of a suspended streak, fading to zero and back. It rests with reduce motion on. */
function WatchStreakAnimation({ watchStreakCount }: { watchStreakCount: number }) {
  const { formatNumber } = useIntl();
  const isStill = useReduceMotion();
  const drained = useSharedValue(0);
  // biome-ignore lint/correctness/useExhaustiveDependencies: a new count restarts the loop
  useEffect(() => {
    if (isStill) return drained.set(0);
    const to = (value: number) => withTiming(value, { duration: STEP_MS });
    const cycle = () => withSequence(to(1), withDelay(STEP_MS, to(0)), to(0));
    // `withRepeat` jumps back to its starting value each round, and a restart may begin mid-fade.
    drained.set(withSequence(cycle(), withRepeat(cycle(), -1)));
    return () => cancelAnimation(drained);
  }, [watchStreakCount, isStill, drained]);
  const countFade = useAnimatedStyle(() => ({ opacity: 1 - drained.get() }));
  const zeroFade = useAnimatedStyle(() => ({ opacity: drained.get() }));
  return (
    <View style={layout.tightRow} testID="watch-streak-animation">
      <View>
        <Animated.View style={countFade}>
          <CoreText bold>{formatNumber(watchStreakCount)}</CoreText>
        </Animated.View>
        <Animated.View
          style={[StyleSheet.absoluteFill, styles.zero, zeroFade]}
          pointerEvents="none"
          aria-hidden
        >
          <CoreText bold>{formatNumber(0)}</CoreText>
        </Animated.View>
      </View>
      <Flame />
    </View>
  );
}

interface TitleProps {
  watchStreakCount: number | undefined;
  testID: string;
}

export function WatchStreakFooterTitle(props: TitleProps & { showResetIcon?: boolean }) {
  const { watchStreakCount, showResetIcon = false, testID } = props;
  const { formatMessage, formatNumber } = useIntl();
  const streak = watchStreakCount === undefined ? '--' : formatNumber(watchStreakCount);
  const explanation = formatMessage(messages.reset);
  return (
    <View style={layout.tightRow} testID={testID}>
      <Flame />
      <CoreText bold>{formatMessage(messages.title, { streak })}</CoreText>
      {showResetIcon && (
        <Tooltip label={explanation} placement="top">
          <IconNotificationInfo size={ICON_SIZE} fillColor="textAlt2" title={explanation} />
        </Tooltip>
      )}
    </View>
  );
}

export function SuspendedWatchStreakFooterTitle(props: TitleProps & { isLive: boolean }) {
  const { watchStreakCount, isLive, testID } = props;
  const { formatMessage } = useIntl();
  return (
    <View style={layout.tightRow} testID={testID}>
      {isLive && <Flame />}
      {!isLive && watchStreakCount ? <WatchStreakAnimation watchStreakCount={watchStreakCount} /> : null}
      <CoreText bold>{formatMessage(messages.missed)}</CoreText>
    </View>
  );
}
