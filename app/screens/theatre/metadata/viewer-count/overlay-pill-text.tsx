/*
 * A single text in the look that its caller passes in; `shadow` comes last in the style list, so
 * it wins over the colour and font before it.
 */
import { StyleSheet, Text, type TextStyle } from 'react-native';
import { MAX_FONT_SIZE_MULTIPLIER } from '#app/components';

interface OverlayPillTextProps {
  children: string;
  fontFamily: string;
  color: string;
  shadow?: TextStyle;
  maxFontSizeMultiplier?: number;
}

export const OverlayPillText = ({
  children,
  fontFamily,
  color,
  shadow,
  maxFontSizeMultiplier = MAX_FONT_SIZE_MULTIPLIER,
}: OverlayPillTextProps) => (
  <Text maxFontSizeMultiplier={maxFontSizeMultiplier} style={[styles.text, { color, fontFamily }, shadow]}>
    {children}
  </Text>
);

/**
 * Tabular figures keep the width steady while digits change.
 */
const styles = StyleSheet.create({ text: { fontSize: 14, fontVariant: ['tabular-nums'] } });
