import { memo, useId } from 'react';
import { StyleSheet, View } from 'react-native';
import Svg, { Defs, LinearGradient, Rect, Stop } from 'react-native-svg';
import { SVG_FILL } from '#app/components';

/** A gradient's offsets and opacities, from top to bottom. */
export type ScrimStops = readonly (readonly [offset: number, opacity: number])[];

/** Darkest behind the rows of controls. */
const STOPS: ScrimStops = [
  [0, 0.75],
  [0.15, 0.66],
  [0.3, 0.56],
  [0.45, 0.5],
  [0.55, 0.5],
  [0.7, 0.56],
  [0.85, 0.66],
  [1, 0.75],
];

/** Darkens the video, so that white controls stay legible on any frame. */
export const ControlsScrim = memo(function ControlsScrim({ stops = STOPS }: { stops?: ScrimStops }) {
  // SVG ids are shared across the page.
  const id = `controls-scrim-${useId().replaceAll(/\W/g, '')}`;
  return (
    <View pointerEvents="none" aria-hidden style={styles.scrim} testID="player-controls-scrim">
      <Svg {...SVG_FILL}>
        <Defs>
          <LinearGradient id={id} x1="0" y1="0" x2="0" y2="1">
            {stops.map(([offset, opacity]) => (
              <Stop key={offset} offset={offset} stopColor="#000" stopOpacity={opacity} />
            ))}
          </LinearGradient>
        </Defs>
        <Rect width="100%" height="100%" fill={`url(#${id})`} />
      </Svg>
    </View>
  );
});

// Slightly larger than the video, so that no bright edge remains at fractional pixels.
const styles = StyleSheet.create({
  scrim: { position: 'absolute', top: -1, right: -1, bottom: -1, left: -1 },
});
