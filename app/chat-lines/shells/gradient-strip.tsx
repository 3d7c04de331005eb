/*
 * Draws a narrow vertical strip that fades from one colour to another, for a frame's edge. It
 * ignores touches and is hidden from screen readers.
 */
import { useId } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import Svg, { Defs, LinearGradient, Rect, Stop } from 'react-native-svg';
import { SVG_FILL } from '#app/components';
import { ACCENT_WIDTH } from './colors';

/**
 * Stretches over the full height of its parent but picks no side, so the caller's `style` has to
 * place it, as `SystemLine` does with `start: 0`.
 */
const styles = StyleSheet.create({
  strip: { position: 'absolute', top: 0, bottom: 0, width: ACCENT_WIDTH },
});

export interface GradientStripProps {
  /** The gradient's colours, from top to bottom. */
  stops: readonly [string, string];
  /** The prefix of the gradient's id: SVG ids are shared across the screen. */
  name: string;
  style?: StyleProp<ViewStyle>;
  testID?: string;
}

export function GradientStrip({ stops: [top, bottom], name, style, testID }: GradientStripProps) {
  // `useId` tells strips with the same `name` apart. Its colons are dropped to keep the `url(#…)`
  // reference plain: ":r1:" becomes "name-r1".
  const id = `${name}-${useId().replaceAll(':', '')}`;
  return (
    <View pointerEvents="none" style={[styles.strip, style]} aria-hidden testID={testID}>
      <Svg {...SVG_FILL}>
        <Defs>
          <LinearGradient id={id} x1="0" y1="0" x2="0" y2="1">
            <Stop offset="0%" stopColor={top} stopOpacity={1} />
            <Stop offset="100%" stopColor={bottom} stopOpacity={1} />
          </LinearGradient>
        </Defs>
        <Rect width="100%" height="100%" fill={`url(#${id})`} />
      </Svg>
    </View>
  );
}
