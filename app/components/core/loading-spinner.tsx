/*
 * Shows a turning ring while something loads, by default only after a short wait. A timer on the
 * app's clock ends the wait; until then the component renders nothing, or an empty filling view.
 * The ring is a full track with a short arc on top, and the view around them turns both.
 */
import { memo, useEffect, useState } from 'react';
import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import Animated, { type CSSAnimationKeyframes } from 'react-native-reanimated';
import Svg, { Circle } from 'react-native-svg';
import { clock } from '#app/platform';
import { loadingSpinnerSizeScale, useTheme } from '../theme';
import { messages } from './messages';

const turn: CSSAnimationKeyframes = {
  from: { transform: [{ rotate: '0deg' }] },
  to: { transform: [{ rotate: '360deg' }] },
};

const styles = StyleSheet.create({
  fill: { flex: 1, alignSelf: 'stretch', alignItems: 'center', justifyContent: 'center' },
});

// On a square of 24 units: the ring's length is 2π × 10.
const RING = { cx: 12, cy: 12, r: 10, strokeWidth: 3, fill: 'none' } as const;
/**
 * A dash of 28% of the ring, 62.8 × 0.28 ≈ 17.6 units, then a gap of 100. The gap is longer than
 * the ring, so that only one arc shows.
 */
const ARC = `${2 * Math.PI * 10 * 0.28} 100`;

export interface LoadingSpinnerProps {
  size?: keyof typeof loadingSpinnerSizeScale;
  /** Milliseconds before the spinner shows, to avoid a flicker on fast loads. */
  delay?: number;
  /** Fills the container and centres the spinner. */
  fillContent?: boolean;
  color?: string;
  accessibilityLabel?: string;
  testID?: string;
}

export const LoadingSpinner = memo(function LoadingSpinner({
  size = 'default',
  delay = 250,
  fillContent = false,
  color,
  accessibilityLabel,
  testID,
}: LoadingSpinnerProps) {
  const { colors } = useTheme();
  const { formatMessage } = useIntl();
  const [waited, setWaited] = useState(false);
  // Without a delay no timer is needed, as the ring shows at once. The clean-up cancels the timer
  // if the spinner goes or its delay changes.
  useEffect(() => {
    if (delay <= 0) return;
    const timer = clock().setTimeout(() => setWaited(true), delay);
    return () => clock().clearTimeout(timer);
  }, [delay]);
  const diameter = loadingSpinnerSizeScale[size];
  const ring = (
    <Animated.View
      accessible
      accessibilityRole="progressbar"
      accessibilityLabel={accessibilityLabel ?? formatMessage(messages.loading)}
      style={{
        width: diameter,
        height: diameter,
        animationName: turn,
        animationDuration: '0.9s',
        animationIterationCount: 'infinite',
        animationTimingFunction: 'linear',
      }}
      testID={testID}
    >
      <Svg width={diameter} height={diameter} viewBox="0 0 24 24">
        <Circle {...RING} stroke={colors.borderSpinner} />
        <Circle
          {...RING}
          stroke={color ?? colors.borderSpinnerFill}
          strokeLinecap="round"
          strokeDasharray={ARC}
        />
      </Svg>
    </Animated.View>
  );
  // The empty view takes up the same space as the later one, so that the layout doesn't jump when
  // the ring appears.
  if (delay > 0 && !waited) return fillContent ? <View style={styles.fill} /> : null;
  return fillContent ? <View style={styles.fill}>{ring}</View> : ring;
});
