import { Pressable, StyleSheet } from 'react-native';
import Animated from 'react-native-reanimated';
import { useReduceMotion } from '#app/platform';
import { useTheme } from '../theme';

export const FADE_IN = {
  animationName: { from: { opacity: 0 }, to: { opacity: 1 } },
  animationDuration: 150,
} as const;

const POP_IN = {
  animationName: {
    from: { opacity: 0, transform: [{ scale: 0.95 }] },
    to: { opacity: 1, transform: [{ scale: 1 }] },
  },
  animationDuration: 160,
  animationTimingFunction: 'ease-out',
} as const;

/** How a card, menu or bubble comes up. */
export const useAppear = () => (useReduceMotion() ? FADE_IN : POP_IN);

interface ScrimProps {
  onPress: () => void;
  /** Makes it a button for who doesn't see the screen; without, something else must close what lies above. */
  accessibilityLabel?: string;
  isClear?: boolean;
  testID?: string;
}

/** Covers what lies beneath. A tap on it is a tap beside what lies above. */
export function Scrim({ onPress, accessibilityLabel, isClear = false, testID }: ScrimProps) {
  const { colors } = useTheme();
  return (
    <Animated.View
      style={[StyleSheet.absoluteFill, !isClear && [{ backgroundColor: colors.backgroundOverlay }, FADE_IN]]}
    >
      <Pressable
        accessible={accessibilityLabel !== undefined}
        accessibilityRole={accessibilityLabel === undefined ? undefined : 'button'}
        accessibilityLabel={accessibilityLabel}
        tabIndex={-1}
        onPress={onPress}
        style={StyleSheet.absoluteFill}
        testID={testID}
      />
    </Animated.View>
  );
}
