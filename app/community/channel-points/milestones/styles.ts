import { StyleSheet } from 'react-native';
import { createThemeStyles, spacing } from '#app/components';

/** The layout that the two footers and their menus share. */
export const layout = StyleSheet.create({
  footer: { flexDirection: 'row', alignItems: 'center', gap: spacing.s0150, padding: spacing.s0100 },
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.s0100 },
  tightRow: { flexDirection: 'row', alignItems: 'center', gap: spacing.s0050 },
  list: { gap: spacing.s0100 },
  copy: { flex: 1, gap: spacing.s0025 },
});

export const cardStyleOf = createThemeStyles(({ colors, radii }) => ({
  gap: spacing.s0100,
  padding: spacing.s0100,
  borderRadius: radii.large,
  backgroundColor: colors.backgroundAlt,
}));
