import { StyleSheet } from 'react-native';
import { radii, spacing } from '#app/components';

/** The height of the touch band. */
export const BAR_HEIGHT = 28;
/**
 * The distance from the band's top to the middle of the track. The band lies over the edge of the buttons above it, and begins
 * halfway between their icons' middle and the track: a finger that lands low on "Mute" would else rewind by hours.
 */
export const LINE_CENTER = 16;
export const TRACK_HEIGHT = 3;
/** The distance from each side of the band to the line. */
export const EDGE_INSET = spacing.s0200;
/** The gap between the end of the line and the live dot. */
export const DOT_SPACING = spacing.s0100;

/** A circle's diameter at rest and during a scrub. */
export type CircleSizes = readonly [rest: number, scrubbing: number];
export const DOT_SIZES: CircleSizes = [4, 8];
export const THUMB_SIZES: CircleSizes = [12, 20];

export interface Insets {
  left: number;
  right: number;
}

export const barStyles = StyleSheet.create({
  band: { height: BAR_HEIGHT },
  track: {
    position: 'absolute',
    top: LINE_CENTER - TRACK_HEIGHT / 2,
    height: TRACK_HEIGHT,
    borderRadius: radii.rounded,
    overflow: 'hidden',
    pointerEvents: 'none',
  },
});
