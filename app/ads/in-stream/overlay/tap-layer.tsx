/*
 * Lies behind the ad's controls and turns the touches that reach it into a toggle or a double tap.
 * The detector's gesture and the pressable's props come from one hook call and work as a pair.
 */
import { Pressable, StyleSheet } from 'react-native';
import { GestureDetector } from 'react-native-gesture-handler';
import { useTapOrDoubleTap } from '#app/components/taps';

interface AdTapLayerProps {
  accessibilityLabel: string;
  /**
   * `isAssisted` tells that an assistive service made the press; the controls then don't hide by
   * themselves.
   */
  onToggle(isAssisted: boolean): void;
  onDoubleTap?: () => void;
}

/** Takes every touch on an ad that no control takes. */
export function AdTapLayer({ accessibilityLabel, onToggle, onDoubleTap }: AdTapLayerProps) {
  const { gesture, pressableProps } = useTapOrDoubleTap({
    onTap: onToggle,
    onDoubleTap,
    testIDPrefix: 'theatre-ad',
  });
  return (
    <GestureDetector gesture={gesture}>
      <Pressable
        {...pressableProps}
        accessibilityRole="button"
        accessibilityLabel={accessibilityLabel}
        style={StyleSheet.absoluteFill}
        testID="theatre-ad-tap-layer"
      />
    </GestureDetector>
  );
}
