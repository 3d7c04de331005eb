/*
 * Shows a countdown as a bar whose fill shrinks from `fromPercent` to nothing. `useCountdown` owns
 * the timing, pausing and the call to `onDone`, and this component only maps its percentage to a
 * horizontal scale.
 */
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import Animated, { useAnimatedStyle } from 'react-native-reanimated';
import { clampAnimationDurationMs, startSide, useCountdown } from '#app/components';

interface DepletingBarProps {
  durationSeconds: number;
  color: string;
  /** How full the bar starts. Changing it restarts the bar. */
  fromPercent?: number;
  paused?: boolean;
  onDone?(): void;
  trackStyle?: StyleProp<ViewStyle>;
  testID: string;
}

/** A bar that runs out towards the side where lines begin. */
export function DepletingBar({
  durationSeconds,
  color,
  fromPercent = 100,
  paused = false,
  onDone,
  trackStyle,
  testID,
}: DepletingBarProps) {
  const durationMs = clampAnimationDurationMs(durationSeconds * 1000);
  const { percent } = useCountdown({
    value: fromPercent,
    durationMs,
    paused,
    onEnd: onDone,
    announces: false,
  });
  // The percentage is read inside the animated style, so the fill can move without a React render
  // for each step. 25 percent gives a `scaleX` of 0.25.
  const scale = useAnimatedStyle(() => ({ transform: [{ scaleX: percent.get() / 100 }] }));
  return (
    <View style={[styles.track, trackStyle]} testID={testID}>
      <Animated.View
        style={[styles.fill, { backgroundColor: color, transformOrigin: startSide() }, scale]}
        testID={`${testID}-fill`}
      />
    </View>
  );
}

/**
 * The fill has square corners, and the track's `overflow: 'hidden'` rounds them.
 */
const styles = StyleSheet.create({
  track: { height: 4, borderRadius: 2, overflow: 'hidden', backgroundColor: 'rgba(255, 255, 255, 0.3)' },
  fill: { width: '100%', height: '100%' },
});
