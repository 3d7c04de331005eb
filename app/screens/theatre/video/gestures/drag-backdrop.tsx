/*
 * Draws two layers that fade together: the scrim and, where there is a top inset, a black strip
 * over its upper edge. The caller owns the opacity, and the animated style reads it, so a drag
 * fades both without rendering the component.
 */
import { useState } from 'react';
import { Dimensions, StyleSheet } from 'react-native';
import Animated, { type DerivedValue, useAnimatedStyle } from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { commonColors, darkTheme } from '#app/components';

/** The dark scrim behind the theatre. A square of the screen's longer side, so that a rotation uncovers nothing. */
export function TheatreDragBackdrop({ opacity }: { opacity: DerivedValue<number> }) {
  // Measured once, at mount: a screen of 400 by 800 gives 800 in either orientation.
  const [side] = useState(() => {
    const { width, height } = Dimensions.get('screen');
    return Math.max(width, height);
  });
  const { top } = useSafeAreaInsets();
  const fade = useAnimatedStyle(() => ({ opacity: opacity.get() }));
  return (
    <>
      <Animated.View style={[styles.scrim, { width: side, height: side }, fade]} testID="theatre-backdrop" />
      {top > 0 && (
        <Animated.View style={[styles.safeArea, { height: top }, fade]} testID="theatre-safe-area-fill" />
      )}
    </>
  );
}

/**
 * Neither layer takes touches.
 */
const corner = { position: 'absolute', top: 0, left: 0, pointerEvents: 'none' } as const;

const styles = StyleSheet.create({
  scrim: { ...corner, backgroundColor: darkTheme.colors.backgroundBody },
  safeArea: { ...corner, right: 0, backgroundColor: commonColors.black },
});
