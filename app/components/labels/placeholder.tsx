import { useEffect } from 'react';
import { useIntl } from 'react-intl';
import { type DimensionValue, View } from 'react-native';
import Animated, {
  cancelAnimation,
  ReduceMotion,
  useAnimatedStyle,
  useSharedValue,
  withRepeat,
  withTiming,
} from 'react-native-reanimated';
import { useReduceMotion } from '#app/platform';
import { messages } from '../core/messages';
import { type Theme, useTheme } from '../theme';

const LINE = 1.4;
const PULSE = { duration: 700, reduceMotion: ReduceMotion.Never };

export interface PlaceholderProps {
  animated?: boolean;
  borderRadius?: keyof Theme['radii'];
  lineCount?: number;
  width?: DimensionValue;
  height?: number;
  /** Makes the placeholder as high as one line of this text size. */
  fontSize?: keyof Theme['fontSize'];
  testID?: string;
}

/** A skeleton for content that is still loading. */
export function Placeholder({
  animated = true,
  borderRadius = 'small',
  lineCount = 1,
  width = '100%',
  height,
  fontSize,
  testID,
}: PlaceholderProps) {
  const theme = useTheme();
  const { formatMessage } = useIntl();
  const pulses = !useReduceMotion() && animated;
  const opacity = useSharedValue(1);
  useEffect(() => {
    if (!pulses) return;
    opacity.set(withRepeat(withTiming(0.4, PULSE), -1, true, undefined, ReduceMotion.Never));
    return () => {
      cancelAnimation(opacity);
      opacity.set(1);
    };
  }, [pulses, opacity]);
  const pulse = useAnimatedStyle(() => ({ opacity: opacity.get() }));

  const lineHeight = fontSize ? Math.round(theme.fontSize[fontSize] * LINE) : theme.fontSize.base * LINE;
  return (
    <View
      accessible
      accessibilityRole="progressbar"
      accessibilityLabel={formatMessage(messages.loading)}
      testID={testID}
    >
      {Array.from({ length: lineCount }, (_, line) => (
        <Animated.View
          // biome-ignore lint/suspicious/noArrayIndexKey: the lines are all the same
          key={line}
          style={[
            {
              width,
              height: height ?? lineHeight,
              marginTop: line > 0 ? theme.spacing.s0050 : undefined,
              borderRadius: theme.radii[borderRadius],
              backgroundColor: theme.colors.backgroundAlt,
            },
            pulse,
          ]}
          testID={testID && `${testID}-line-${line}`}
        />
      ))}
    </View>
  );
}
