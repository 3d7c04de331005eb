/*
 * Draws a row made of an icon in a round chip and a caption beside it. The theme picks both chip
 * colors together: a white icon on a dark chip in the light appearance, a black icon on a light
 * chip in any other. Nothing here checks eligibility, so the caller decides when to mount it.
 */
import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import { CoreText, defineMessages, IconWhatsHot, radii, useTheme } from '#app/components';

const messages = defineMessages({
  title: { id: 'Y12OQ1', defaultMessage: 'Watch Streak' },
  eligible: { id: '5f7UWh', defaultMessage: 'Eligible to maintain Watch Streak' },
});

/** Marks content of a missed broadcast, through which the viewer can still save a streak. */
export function WatchStreakEligibilityBadge({
  testID = 'watch-streak-eligibility-badge',
}: {
  /**
   * Also the prefix of the inner ids, which end in `-icon` and `-label`.
   */
  testID?: string;
}) {
  const { formatMessage } = useIntl();
  const isLight = useTheme().appearance === 'light';
  return (
    <View style={styles.row} testID={testID}>
      <View style={[styles.badge, { backgroundColor: isLight ? '#3b3b44' : '#d3d3d9' }]}>
        <IconWhatsHot
          size={12}
          fillColor={isLight ? '#ffffff' : '#000000'}
          title={formatMessage(messages.title)}
          testID={`${testID}-icon`}
        />
      </View>
      <CoreText type="caption" color="alt-2" testID={`${testID}-label`}>
        {formatMessage(messages.eligible)}
      </CoreText>
    </View>
  );
}

/**
 * The 12-point icon centered in the 20-point chip leaves 4 points on each side.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  badge: {
    width: 20,
    height: 20,
    borderRadius: radii.rounded,
    alignItems: 'center',
    justifyContent: 'center',
  },
});
