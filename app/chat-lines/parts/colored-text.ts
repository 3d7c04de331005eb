import { StyleSheet, type TextStyle } from 'react-native';
import { readableColor } from '#app/chat';
import { createThemeStyles, useTheme } from '#app/components';

/** The colour cache's limit; beyond it the cache is cleared. */
const MAX_KEPT_COLORS = 500;

const styleOf = createThemeStyles(({ appearance, colors, fontFamily, fontSize }) => {
  const kept = new Map<string, TextStyle>();
  return (color: string, isReadable: boolean): TextStyle => {
    const key = isReadable ? `${color} readable` : color;
    let style = kept.get(key);
    if (!style) {
      if (kept.size >= MAX_KEPT_COLORS) kept.clear();
      const own = isReadable ? readableColor(color, appearance) : color;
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

/** A bold text style in a user's colour, optionally adjusted for contrast with the background. */
export function useColoredText(color: string | null | undefined, isReadable: boolean): TextStyle {
  const own = color?.trim() ?? '';
  return styleOf(useTheme())(own, isReadable && own !== '');
}
