/*
 * Supplies the entrance animations of overlays and the layer behind them that takes outside
 * presses. Cards scale up slightly as they fade in, or only fade under reduced motion. The scrim
 * just fades in either case, so it needs no such choice.
 */
import { StyleSheet } from 'react-native';
import Animated from 'react-native-reanimated';
import { useReduceMotion } from '#app/platform';
import { useTheme } from '../theme';
import { Backdrop, type BackdropProps } from './backdrop';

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

/** The entering animation of cards, menus and bubbles. */
export const useAppear = () => (useReduceMotion() ? FADE_IN : POP_IN);

interface ScrimProps extends BackdropProps {
  /**
   * Leaves out both the colour and the fade; the area still takes presses.
   */
  isClear?: boolean;
}

/** The backdrop behind an overlay; pressing it counts as a press outside. */
export function Scrim({ isClear = false, ...backdrop }: ScrimProps) {
  const { colors } = useTheme();
  return (
    <Animated.View
      style={[StyleSheet.absoluteFill, !isClear && [{ backgroundColor: colors.backgroundOverlay }, FADE_IN]]}
    >
      <Backdrop {...backdrop} />
    </Animated.View>
  );
}
