import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { CoreText, radii, spacing, tagMinHeight, useTheme } from '#app/components';

export const CHIP_ICON_SIZE = 16;

/** A tag with an icon that can't be pressed. */
export function IndicatorChip({ icon, label, testID }: { icon: ReactNode; label: string; testID?: string }) {
  const { colors } = useTheme();
  return (
    <View
      accessible
      accessibilityRole="text"
      style={[styles.chip, { backgroundColor: colors.backgroundTag }]}
      testID={testID}
    >
      {icon}
      <View style={styles.label}>
        <CoreText type="caption" bold colorOverride="textTag" numberOfLines={1}>
          {label}
        </CoreText>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  chip: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    alignSelf: 'flex-start',
    gap: 4,
    maxWidth: '100%',
    minHeight: tagMinHeight,
    paddingHorizontal: spacing.s0100,
    borderRadius: radii.rounded,
  },
  label: { flexShrink: 1 },
});
