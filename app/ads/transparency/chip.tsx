import { useIntl } from 'react-intl';
import { Pressable, StyleSheet } from 'react-native';
import { CoreText, commonColors, IconNotificationInfoHollow, radii, spacing } from '#app/components';
import { messages } from './messages';

/** The background of what lies on an ad. Sideways that can reach over the black beside the picture, and must show there, too. */
export const AD_PILL_COLOR = 'rgba(44, 44, 50, 0.88)';

interface DsaChipProps {
  onPress(): void;
  /** Shows only the icon, for an ad too small to give up room. */
  compact?: boolean;
  testID: string;
}

/** The pill on an ad that opens its transparency sheet. */
export function DsaChip({ onPress, compact = false, testID }: DsaChipProps) {
  const label = useIntl().formatMessage(messages.title);
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={label}
      hitSlop={spacing.s0100}
      onPress={onPress}
      style={[styles.chip, compact && styles.compact]}
      testID={testID}
    >
      <IconNotificationInfoHollow size={16} fillColor={commonColors.white} />
      {!compact && (
        <CoreText type="caption" color="overlay" numberOfLines={1}>
          {label}
        </CoreText>
      )}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  chip: {
    flexDirection: 'row',
    flexShrink: 1,
    alignItems: 'center',
    gap: spacing.s0050,
    paddingHorizontal: spacing.s0100,
    paddingVertical: spacing.s0050,
    borderRadius: radii.rounded,
    backgroundColor: AD_PILL_COLOR,
  },
  compact: { paddingHorizontal: spacing.s0050 },
});
