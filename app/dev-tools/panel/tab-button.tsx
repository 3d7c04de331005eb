import { StyleSheet } from 'react-native';
import { CoreInteractive, CoreText, spacing, useTheme } from '#app/components';
import { slugOf } from './slug';

export function TabButton({ label, active, onPress }: { label: string; active: boolean; onPress(): void }) {
  const { colors } = useTheme();
  return (
    <CoreInteractive
      accessibilityRole="tab"
      accessibilityState={{ selected: active }}
      onPress={onPress}
      style={[styles.tab, active && { borderBottomColor: colors.fillBrand }]}
      testID={`devtools-tab-${slugOf(label)}`}
    >
      {/* Not bold while active: a wider label could move to the next line. */}
      <CoreText muted={!active}>{label}</CoreText>
    </CoreInteractive>
  );
}

const styles = StyleSheet.create({
  tab: {
    justifyContent: 'center',
    height: 40,
    paddingHorizontal: spacing.s0100,
    borderBottomWidth: 2,
    borderBottomColor: 'transparent',
  },
});
