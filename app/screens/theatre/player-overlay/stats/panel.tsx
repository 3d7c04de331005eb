import type { ReactNode } from 'react';
import { useIntl } from 'react-intl';
import { ScrollView, StyleSheet, View } from 'react-native';
import {
  CoreInteractive,
  CoreText,
  defineMessages,
  IconClose,
  radii,
  spacing,
  ThemeRegion,
} from '#app/components';

const messages = defineMessages({ close: { id: 'Stats.close', defaultMessage: 'Close stats' } });

/** A box of `StatRow`s over the video. The close button is beside them: an upright video has no row to spare. */
export function StatsPanel(props: { onClose(): void; testID: string; children: ReactNode }) {
  const { formatMessage } = useIntl();
  return (
    <ThemeRegion theme="overlay" style={styles.panel} testID={props.testID}>
      <ScrollView style={styles.rows}>{props.children}</ScrollView>
      <CoreInteractive
        accessibilityLabel={formatMessage(messages.close)}
        onPress={props.onClose}
        hitSlop={spacing.s0150}
        style={styles.close}
        testID={`${props.testID}-close`}
      >
        <IconClose size={16} fillColor="textBase" />
      </CoreInteractive>
    </ThemeRegion>
  );
}

/** One figure. A missing value shows as a dash. */
export const StatRow = ({ name, value = '–' }: { name: string; value?: string }) => (
  <View accessible accessibilityRole="text" style={styles.row}>
    <CoreText type="caption">{name}</CoreText>
    <CoreText type="caption" tabularNums>
      {value}
    </CoreText>
  </View>
);

const styles = StyleSheet.create({
  panel: {
    flexDirection: 'row',
    flexShrink: 1,
    minWidth: 200,
    maxWidth: '100%',
    paddingVertical: spacing.s0050,
    paddingStart: spacing.s0100,
    borderRadius: radii.medium,
    // Dark enough to hide the controls beneath.
    backgroundColor: 'rgba(0, 0, 0, 0.9)',
  },
  rows: { flexShrink: 1 },
  close: { alignSelf: 'flex-start', paddingHorizontal: spacing.s0100, paddingBottom: spacing.s0100 },
  row: { flexDirection: 'row', justifyContent: 'space-between', gap: spacing.s0200 },
});
