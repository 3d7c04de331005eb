/*
 * Draws a small pill with the hold's playback rate as text and two overlapping play glyphs beside
 * it. It takes no touches and is hidden from screen readers, so it can lie over the video during a
 * hold without getting in the way of the gesture.
 */
import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import { buttonMetrics, CoreText, commonColors, IconPlay, radii, spacing } from '#app/components';
import { DVR_HOLD_RATE, formatPlaybackSpeed } from '../dvr';

const DVR_HOLD_ICON_SLOT = 24;
const GLYPH_SIZE = 16;
/**
 * Two glyphs of 16 that overlap by 6 span 26, slightly more than the slot of 24, which centres
 * them.
 */
const GLYPH_OVERLAP = 6;

/** The pill shown while a hold speeds up the video. */
export function DvrHoldSpeedPill({ testID = 'dvr-hold-speed-pill' }: { testID?: string }) {
  const { formatMessage } = useIntl();
  // One element used twice: React elements are plain descriptions, so each place gets its own
  // instance.
  const glyph = <IconPlay size={GLYPH_SIZE} fillColor={commonColors.white} />;
  return (
    <View
      pointerEvents="none"
      aria-hidden
      importantForAccessibility="no-hide-descendants"
      style={styles.pill}
      testID={testID}
    >
      <CoreText color="overlay-alt">{formatPlaybackSpeed(formatMessage, DVR_HOLD_RATE)}</CoreText>
      <View style={styles.slot}>
        {glyph}
        <View style={styles.second}>{glyph}</View>
      </View>
    </View>
  );
}

/**
 * The overlap comes from a negative start margin, so it follows the reading direction along with
 * the row.
 */
const styles = StyleSheet.create({
  pill: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    minHeight: buttonMetrics.heightSmall,
    paddingStart: spacing.s0150,
    paddingEnd: spacing.s0100,
    borderRadius: radii.rounded,
    backgroundColor: commonColors.opacBlack8,
  },
  slot: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    width: DVR_HOLD_ICON_SLOT,
    height: DVR_HOLD_ICON_SLOT,
  },
  second: { marginStart: -GLYPH_OVERLAP },
});
