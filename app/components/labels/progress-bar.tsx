import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, { useAnimatedStyle } from 'react-native-reanimated';
import { clamp } from '#app/platform';
import { clampAnimationDurationMs } from '../motion/animation-engine';
import { type ColorRole, progressBarSize, radii, startSide, useTheme } from '../theme';
import { useCountdown } from './countdown';

const HEIGHTS = {
  default: progressBarSize.default,
  sm: progressBarSize.small,
  xs: progressBarSize.extraSmall,
} as const;
const CORNERS = { none: 0, rounded: radii.rounded } as const;
const cornerOf = ({ borderRadius }: ProgressBarProps) => (borderRadius ? CORNERS[borderRadius] : radii.small);
const FILLS = {
  default: 'backgroundProgressStatus',
  success: 'backgroundProgressStatusSuccess',
} as const satisfies Record<string, ColorRole>;

const styles = StyleSheet.create({
  track: { width: '100%', overflow: 'hidden' },
  fill: { height: '100%', maxWidth: '100%' },
  full: { height: '100%', width: '100%' },
});

export interface ProgressBarProps {
  /** The progress in per cent. */
  value: number;
  size?: keyof typeof HEIGHTS;
  borderRadius?: 'none' | 'rounded';
  status?: keyof typeof FILLS;
  /** A colour that overrides that of `status`. */
  fillColor?: string;
  trackColor?: string;
  /** Makes the bar drain from its value. Needs an `animationDuration`. */
  animationDirection?: 'down';
  /** How long the bar takes to drain, in seconds. */
  animationDuration?: number;
  /** Changing it restarts the drain, also from the same value. */
  animationKey?: unknown;
  paused?: boolean;
  onAnimationEnd?: () => void;
  accessibilityLabel?: string;
  testID?: string;
}

function Track({ children, ...props }: ProgressBarProps & { children: ReactNode }) {
  const { value, size = 'default', accessibilityLabel, testID } = props;
  const { colors } = useTheme();
  // A bar without a label is decorative: the text next to it says the same.
  const named = accessibilityLabel !== undefined && {
    accessible: true,
    accessibilityRole: 'progressbar' as const,
    accessibilityLabel,
    'aria-valuemin': 0,
    'aria-valuemax': 100,
    'aria-valuenow': Math.round(clamp(value, 0, 100)),
  };
  return (
    <View
      {...named}
      style={[
        styles.track,
        {
          height: HEIGHTS[size],
          borderRadius: cornerOf(props),
          backgroundColor: props.trackColor ?? colors.backgroundProgress,
        },
      ]}
      testID={testID}
    >
      {children}
    </View>
  );
}

function CountdownBar({ animationDuration = 0, ...props }: ProgressBarProps) {
  const { value, paused = false, onAnimationEnd, status = 'default' } = props;
  const { colors } = useTheme();
  const { percent, announced } = useCountdown({
    value,
    durationMs: clampAnimationDurationMs(animationDuration * 1000),
    paused,
    onEnd: onAnimationEnd,
    runKey: props.animationKey,
    announces: props.accessibilityLabel !== undefined,
  });
  const drained = useAnimatedStyle(() => ({ transform: [{ scaleX: percent.get() / 100 }] }));
  return (
    <Track {...props} value={announced}>
      <Animated.View
        style={[
          styles.full,
          {
            borderRadius: cornerOf(props),
            backgroundColor: props.fillColor ?? colors[FILLS[status]],
            transformOrigin: startSide(),
          },
          drained,
        ]}
      />
    </Track>
  );
}

export function ProgressBar(props: ProgressBarProps) {
  const { value, status = 'default', animationDirection, animationDuration } = props;
  const { colors } = useTheme();
  if (animationDirection && animationDuration !== undefined) return <CountdownBar {...props} />;
  return (
    <Track {...props}>
      <View
        style={[
          styles.fill,
          {
            width: `${value}%`,
            borderRadius: cornerOf(props),
            backgroundColor: props.fillColor ?? colors[FILLS[status]],
          },
        ]}
      />
    </Track>
  );
}
