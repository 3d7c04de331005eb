import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import { CoreText, createThemeStyles, spacing, useTheme } from '#app/components';

const stylesOf = createThemeStyles(({ colors }) =>
  StyleSheet.create({
    row: { flexDirection: 'row', alignItems: 'center', gap: spacing.s0100, paddingVertical: spacing.s0100 },
    rule: { flex: 1, height: StyleSheet.hairlineWidth, backgroundColor: colors.borderBase },
  }),
);

export function ModLogsDateSeparator({ date, testID }: { date: number; testID: string }) {
  const { formatDate } = useIntl();
  const styles = stylesOf(useTheme());
  if (Number.isNaN(new Date(date).getTime())) return null;
  return (
    <View style={styles.row} testID={testID}>
      <View style={styles.rule} />
      <CoreText type="caption" color="alt-2">
        {formatDate(date, { year: 'numeric', month: 'short', day: 'numeric' })}
      </CoreText>
      <View style={styles.rule} />
    </View>
  );
}
