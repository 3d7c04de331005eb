import { useEffect, useState } from 'react';
import { type StyleProp, StyleSheet, Text, type TextStyle } from 'react-native';
import { clock, useLatestRef, useReduceMotion } from '#app/platform';
import { MAX_FONT_SIZE_MULTIPLIER } from '../core';
import { createThemeStyles, useTheme } from '../theme';

const stylesOf = createThemeStyles(({ colors, fontFamily, fontSize }) =>
  StyleSheet.create({
    text: {
      color: colors.textBase,
      fontFamily: fontFamily.bodyRegular,
      fontSize: fontSize.base,
      // Digits of one width keep the text from jittering.
      fontVariant: ['tabular-nums'],
    },
  }),
);

const easeOut = (t: number) => 1 - (1 - t) ** 2;

/** A number that glides to `target` from wherever it is. Renders on every frame of the way. */
function useGlidingNumber(target: number, durationMs: number): number {
  const [current, setCurrent] = useState(target);
  const latest = useLatestRef(current);
  useEffect(() => {
    const from = latest.current;
    if (from === target) return;
    if (durationMs <= 0 || !Number.isFinite(target - from)) return setCurrent(target);
    const startedAt = clock().monotonic();
    const step = () => {
      const progress = (clock().monotonic() - startedAt) / durationMs;
      if (progress >= 1) return setCurrent(target);
      setCurrent(from + (target - from) * easeOut(progress));
      frame = clock().requestFrame(step);
    };
    let frame = clock().requestFrame(step);
    return () => clock().cancelFrame(frame);
  }, [target, durationMs, latest]);
  return durationMs > 0 ? current : target;
}

export interface CountUpNumberProps {
  value: number;
  /** Formats the number. It also receives the fractions on the way, so it must round. */
  formatValue(value: number): string;
  durationMs?: number;
  style?: StyleProp<TextStyle>;
  maxFontSizeMultiplier?: number;
  testID?: string;
}

/** A number that counts to each new value. The first value shows at once, as all do with reduce motion on. */
export function CountUpNumber({
  value,
  formatValue,
  durationMs = 500,
  style,
  maxFontSizeMultiplier = MAX_FONT_SIZE_MULTIPLIER,
  testID,
}: CountUpNumberProps) {
  const styles = stylesOf(useTheme());
  const shown = useGlidingNumber(value, useReduceMotion() ? 0 : durationMs);
  return (
    <Text
      style={[styles.text, style]}
      maxFontSizeMultiplier={maxFontSizeMultiplier}
      // Screen readers get the final value, not a step on the way.
      accessibilityLabel={shown === value ? undefined : formatValue(value)}
      testID={testID}
    >
      {formatValue(shown)}
    </Text>
  );
}
