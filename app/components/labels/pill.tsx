import { StyleSheet, Text, type TextStyle, View } from 'react-native';
import { MAX_FONT_SIZE_MULTIPLIER } from '../core';
import { type ColorRole, fontFamily, fontSize, fontWeight, radii, spacing, useTheme } from '../theme';

const TYPES = {
  info: ['backgroundInfo', 'textPill'],
  brand: ['backgroundBrand', 'textPill'],
  notification: ['backgroundPillNotification', 'textOverlay'],
  live: ['fillLive', 'textOverlay'],
  error: ['backgroundError', 'textPill'],
  overlay: ['backgroundOverlay', 'textOverlay'],
  subtle: ['backgroundPillSubtle', 'textPill'],
  warning: ['backgroundWarn', 'textPill'],
  success: ['backgroundSuccess', 'textPill'],
  new: ['backgroundPillNew', 'textPill'],
  default: ['backgroundPill', 'textOverlay'],
} as const satisfies Record<string, readonly [background: ColorRole, text: ColorRole]>;

const styles = StyleSheet.create({
  pill: {
    alignSelf: 'flex-start',
    flexShrink: 0,
    paddingHorizontal: spacing.s0100,
    paddingVertical: spacing.s0050,
    borderRadius: radii.medium,
  },
  label: {
    fontFamily: fontFamily.bodySemibold,
    fontSize: fontSize.small,
    fontWeight: fontWeight.semibold,
    textAlign: 'center',
  },
});

export interface PillProps {
  label: string;
  type?: keyof typeof TYPES;
  transform?: TextStyle['textTransform'];
  testID?: string;
}

/** A short status label. */
export function Pill({ label, type = 'info', transform = 'uppercase', testID }: PillProps) {
  const { colors } = useTheme();
  const [background, text] = TYPES[type] ?? ['backgroundPill', 'textPill'];
  return (
    <View style={[styles.pill, { backgroundColor: colors[background] }]} testID={testID}>
      <Text
        numberOfLines={1}
        maxFontSizeMultiplier={MAX_FONT_SIZE_MULTIPLIER}
        style={[styles.label, { color: colors[text], textTransform: transform }]}
      >
        {label}
      </Text>
    </View>
  );
}
