/*
 * Draws a line along the rounded top of its parent, and fades it with a shared value, so the fade
 * needs no render.
 */
import { StyleSheet } from 'react-native';
import Animated, { type SharedValue, useAnimatedStyle } from 'react-native-reanimated';
import Svg, { Path } from 'react-native-svg';
import { useTheme } from '#app/components';

export const CORNER_RADIUS = 16;
const LINE_WIDTH = 2;
const HEIGHT = CORNER_RADIUS + LINE_WIDTH;

/**
 * A stroke is centred on its path, so the path runs half a line width inside the drawing, and no
 * part of the line is cut off. At a width of 400, inset is 1 and corner is 17: the path starts at
 * 1,17, curves to 17,1, runs across to 383 and curves down to 399,17.
 */
function outline(width: number): string {
  const inset = LINE_WIDTH / 2;
  const corner = CORNER_RADIUS + inset;
  const arcTo = `A ${CORNER_RADIUS} ${CORNER_RADIUS} 0 0 1`;
  return `M ${inset} ${corner} ${arcTo} ${corner} ${inset} H ${width - corner} ${arcTo} ${width - inset} ${corner}`;
}

/** A line with rounded corners along the top of its parent, which sets the page off from the stories shelf. */
export function FeedCornerReveal({ opacity, width }: { opacity: SharedValue<number>; width: number }) {
  const stroke = useTheme().colors.borderBase;
  const fade = useAnimatedStyle(() => ({ opacity: opacity.get() }));
  return (
    <Animated.View pointerEvents="none" aria-hidden style={[styles.layer, fade]} testID="feed-corner-reveal">
      {Number.isFinite(width) && width > 2 * CORNER_RADIUS && (
        <Svg width={width} height={HEIGHT}>
          <Path d={outline(width)} stroke={stroke} strokeWidth={LINE_WIDTH} fill="none" />
        </Svg>
      )}
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  layer: { position: 'absolute', top: 0, left: 0, right: 0, height: HEIGHT, zIndex: 10 },
});
