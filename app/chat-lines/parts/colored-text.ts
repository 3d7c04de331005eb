import { StyleSheet, type TextStyle } from 'react-native';
import { increaseColorContrast } from '#app/chat';
import { createThemeStyles, useTheme } from '#app/components';

/** A channel's regulars come back line after line; beyond this many colours the look-up begins anew. */
const MAX_KEPT_COLORS = 500;

const styleOf = createThemeStyles(({ appearance, colors, fontFamily, fontSize }) => {
  const kept = new Map<string, TextStyle>();
  return (color: string, isReadable: boolean): TextStyle => {
    const key = isReadable ? `${color} readable` : color;
    let style = kept.get(key);
    if (!style) {
      if (kept.size >= MAX_KEPT_COLORS) kept.clear();
      const own = isReadable ? `#${increaseColorContrast(color, appearance === 'dark')}` : color;
      const text = {
        color: own || colors.textBase,
        fontFamily: fontFamily.bodySemibold,
        fontSize: fontSize.base,
      };
      style = StyleSheet.create({ text }).text;
      kept.set(key, style);
    }
    return style;
  };
});

/** Bold text in a colour that was chosen without this background in mind. It can be made readable. */
export function useColoredText(color: string | null | undefined, isReadable: boolean): TextStyle {
  const own = color?.trim() ?? '';
  return styleOf(useTheme())(own, isReadable && own !== '');
}
