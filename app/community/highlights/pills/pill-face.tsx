/*
 * Draws a rounded pill with a single line of text, led by an icon in a translucent chip if there
 * is one. Text that doesn't fit is cut off, since the pill can't grow wider than its parent.
 */
import { StyleSheet, View } from 'react-native';
import { CoreText, createThemeStyles, type IconComponent, spacing, useTheme } from '#app/components';

/**
 * Applied as a minimum, so enlarged text can make the pill taller.
 */
export const PILL_HEIGHT = 28;

/** The look of a pill that announces a highlight. */
export function PillFace({ Icon, text }: { Icon?: IconComponent | null; text: string }) {
  const styles = stylesOf(useTheme());
  return (
    <View style={[styles.pill, Icon && styles.withIcon]}>
      {Icon && (
        <View style={styles.chip}>
          <Icon size={14} fillColor="buttonPrimaryTextColor" />
        </View>
      )}
      <View style={styles.text}>
        <CoreText type="caption" colorOverride="buttonPrimaryTextColor" bold numberOfLines={1}>
          {text}
        </CoreText>
      </View>
    </View>
  );
}

/**
 * With an icon, `withIcon` replaces the leading part of the pill's horizontal padding.
 */
const stylesOf = createThemeStyles(({ colors, radii }) =>
  StyleSheet.create({
    pill: {
      flexDirection: 'row',
      alignItems: 'center',
      gap: spacing.s0075,
      maxWidth: '100%',
      minHeight: PILL_HEIGHT,
      paddingHorizontal: spacing.s0150,
      borderRadius: radii.rounded,
      backgroundColor: colors.fillBrand,
    },
    withIcon: { paddingStart: spacing.s0050 },
    chip: { padding: 3, borderRadius: radii.rounded, backgroundColor: 'rgba(255, 255, 255, 0.2)' },
    text: { flexShrink: 1 },
  }),
);
