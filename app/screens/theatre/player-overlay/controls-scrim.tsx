import { memo, useId } from 'react';
import { StyleSheet, View } from 'react-native';
import Svg, { Defs, LinearGradient, Rect, Stop } from 'react-native-svg';

/** How dark it is along the way down: darkest where the rows of controls are. */
const STOPS = [
  [0, 0.75],
  [0.15, 0.66],
  [0.3, 0.56],
  [0.45, 0.5],
  [0.55, 0.5],
  [0.7, 0.56],
  [0.85, 0.66],
  [1, 0.75],
] as const;

/** Darkens the video, so that white controls can be told from any picture. */
export const ControlsScrim = memo(function ControlsScrim() {
  // Drawings on one page share their definitions.
  const id = `controls-scrim-${useId().replaceAll(/\W/g, '')}`;
  return (
    <View pointerEvents="none" aria-hidden style={styles.scrim} testID="player-controls-scrim">
      <Svg width="100%" height="100%">
        <Defs>
          <LinearGradient id={id} x1="0" y1="0" x2="0" y2="1">
            {STOPS.map(([offset, opacity]) => (
              <Stop key={offset} offset={offset} stopColor="#000" stopOpacity={opacity} />
            ))}
          </LinearGradient>
        </Defs>
        <Rect width="100%" height="100%" fill={`url(#${id})`} />
      </Svg>
    </View>
  );
});

// A little larger than the video: where a side falls between two pixels, none of it would stay bright.
const styles = StyleSheet.create({
  scrim: { position: 'absolute', top: -1, right: -1, bottom: -1, left: -1 },
});
