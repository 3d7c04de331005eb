import { StyleSheet, type TextStyle, type ViewStyle } from 'react-native';
import { createThemeStyles } from '#app/components';

interface RowLook {
  box: ViewStyle;
  text: TextStyle;
  /** Both in one, for a row that is nothing but its text. */
  textBox: TextStyle;
}

/** Row styles, cached: a surface uses only one or two variants for all its rows. */
export const rowLooksOf = createThemeStyles(({ colors, fontFamily, fontSize, spacing, textShadow }) => {
  const looks = new Map<string, RowLook>();
  return (
    paddingHorizontal: number = spacing.s0150,
    paddingVertical = 3,
    hasShadow = false,
    answersViewer = false,
  ): RowLook => {
    const key = `${paddingHorizontal} ${paddingVertical} ${hasShadow} ${answersViewer}`;
    let look = looks.get(key);
    if (!look) {
      const box: ViewStyle = {
        paddingHorizontal,
        paddingVertical,
        ...(answersViewer && { backgroundColor: colors.backgroundMessageHighlighted }),
      };
      const text: TextStyle = {
        color: colors.textBase,
        fontFamily: fontFamily.bodyRegular,
        fontSize: fontSize.base,
        lineHeight: 20,
        ...(hasShadow && textShadow.overVideoChat),
      };
      look = StyleSheet.create({ box, text, textBox: { ...text, ...box } });
      looks.set(key, look);
    }
    return look;
  };
});
