import { StyleSheet } from 'react-native';
import { createThemeStyles, radii, spacing, useTheme } from '../../theme';

const viewStylesOf = createThemeStyles(({ colors }) => {
  const styles = StyleSheet.create({
    row: {
      flexDirection: 'row',
      alignItems: 'center',
      gap: spacing.s0150,
      minHeight: 48,
      // The pressed background reaches a little beyond the content.
      marginHorizontal: -spacing.s0100,
      padding: spacing.s0100,
      borderRadius: radii.medium,
    },
    pressedRow: { backgroundColor: colors.backgroundAlt },
    rowLabelStyle: { flex: 1 },
    sectionHeaderStyle: { paddingTop: spacing.s0200, paddingBottom: spacing.s0100 },
    loginCtaStyle: {
      gap: spacing.s0050,
      marginVertical: spacing.s0150,
      padding: spacing.s0150,
      borderRadius: radii.large,
      backgroundColor: colors.backgroundAlt,
    },
  });
  return {
    sectionHeaderStyle: styles.sectionHeaderStyle,
    rowLabelStyle: styles.rowLabelStyle,
    loginCtaStyle: styles.loginCtaStyle,
    toggleRowStyle: styles.row,
    rowStyle: ({ pressed }: { pressed: boolean }) => [styles.row, pressed && styles.pressedRow],
  };
});

/** The styles of settings rows, for a sheet that needs a row of its own. */
export const useViewStyles = () => viewStylesOf(useTheme());
