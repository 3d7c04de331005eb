import { StyleSheet } from 'react-native';
import { commonColors, radii } from '#app/components';
import { CORVALE_H_INSET, CORVALE_SCRUBBER_HEIGHT, CORVALE_SCRUBBER_SAFE_AREA_GAP } from '../../../dvr';

export const SCRUBBER_GRAB_HEIGHT = CORVALE_SCRUBBER_HEIGHT - CORVALE_SCRUBBER_SAFE_AREA_GAP;
export const TRACK_HEIGHT = 4;
export const LIVE_EDGE_DOT_SIZE = 8;
const SCRUBBER_TRACK_COLOR = commonColors.opacWhite8;
/** The distance from the bottom of the touch band to the middle of the track. */
export const LINE_BOTTOM = SCRUBBER_GRAB_HEIGHT / 2;

/**
 * Half the track's height is taken off so that its middle, not its lower edge, lies on
 * `LINE_BOTTOM`: 2 of its 4 points fall on each side.
 */
export const barStyles = StyleSheet.create({
  band: { height: SCRUBBER_GRAB_HEIGHT },
  track: {
    position: 'absolute',
    left: CORVALE_H_INSET,
    right: CORVALE_H_INSET,
    bottom: LINE_BOTTOM - TRACK_HEIGHT / 2,
    height: TRACK_HEIGHT,
    borderRadius: radii.rounded,
    backgroundColor: SCRUBBER_TRACK_COLOR,
    pointerEvents: 'none',
  },
});
