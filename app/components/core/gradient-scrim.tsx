import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import Svg, { Defs, LinearGradient, Rect, Stop } from 'react-native-svg';
import { isRightToLeft } from '#app/platform';
import { SVG_FILL, useSvgId } from '../hooks';

/** A gradient's offsets and opacities (both 0 to 1), towards the scrim's edge. */
export type GradientStops = readonly (readonly [offset: number, opacity: number])[];

const STOPS: GradientStops = [
  [0, 0],
  [0.365, 0.5],
  [1, 0.8],
];

/** From transparent to the full colour, to say that a list goes on below an edge. For a row, use `RowFade`. */
export const FADE_OUT: GradientStops = [
  [0, 0],
  [1, 1],
];

export interface GradientScrimProps {
  /** The parent's height by default. */
  height?: number | '100%';
  /** The edge of the parent at which the scrim is darkest. */
  edge?: 'top' | 'bottom';
  color?: string;
  stops?: GradientStops;
  testID?: string;
}

/** Darkens one edge of a video or an image, for the text over it. */
export const GradientScrim = memo(function GradientScrim({
  height = '100%',
  edge = 'bottom',
  color = '#000000',
  stops = STOPS,
  testID,
}: GradientScrimProps) {
  const id = useSvgId('gradientScrim');
  return (
    <View pointerEvents="none" aria-hidden style={[styles.scrim, styles[edge], { height }]} testID={testID}>
      <Svg {...SVG_FILL}>
        <Defs>
          <LinearGradient id={id} x1="0" y1="0" x2="0" y2="1">
            {stops.map(([offset, opacity]) => (
              <Stop key={offset} offset={offset} stopColor={color} stopOpacity={opacity} />
            ))}
          </LinearGradient>
        </Defs>
        <Rect width="100%" height="100%" fill={`url(#${id})`} />
      </Svg>
    </View>
  );
});

/** Fades the end of a row into the colour behind it, to say that it goes on. Render it after the row, in the same parent. */
export function RowFade({ color }: { color: string }) {
  const id = useSvgId('rowFade');
  const [start, end] = isRightToLeft() ? [1, 0] : [0, 1];
  return (
    <View aria-hidden style={styles.row}>
      <Svg {...SVG_FILL}>
        <Defs>
          <LinearGradient id={id} x1={start} y1="0" x2={end} y2="0">
            <Stop offset={0} stopColor={color} stopOpacity={0} />
            <Stop offset={1} stopColor={color} />
          </LinearGradient>
        </Defs>
        <Rect width="100%" height="100%" fill={`url(#${id})`} />
      </Svg>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { position: 'absolute', end: 0, top: 0, bottom: 0, width: 28, pointerEvents: 'none' },
  scrim: { position: 'absolute', left: 0, right: 0 },
  bottom: { bottom: 0 },
  top: { top: 0, transform: [{ scaleY: -1 }] },
});
