/*
 * Draws a bordered group and the options inside it, announced as a radio group and its radio
 * buttons. The two components share no state or context: each option is told by the caller whether
 * it is checked, and reports only its press. The caller therefore has to keep exactly one option
 * checked.
 */
import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { CoreInteractive, MAX_FONT_SIZE_MULTIPLIER } from '../core';
import { borderWidth, fontFamily, fontSize, radii, spacing, useTheme } from '../theme';

/**
 * Options start at the width of their text and share what is left of the row. They wrap onto
 * another row when they don't fit.
 */
const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignSelf: 'flex-start',
    padding: 3,
    borderWidth: borderWidth.default,
    // Half a row's height: large labels on a narrow screen make a second row.
    borderRadius: radii.extraExtraLarge,
  },
  full: { alignSelf: 'stretch' },
  option: {
    flexGrow: 1,
    flexShrink: 1,
    flexBasis: 'auto',
    minHeight: 32,
    justifyContent: 'center',
    paddingHorizontal: spacing.s0200,
    borderRadius: radii.rounded,
  },
  pressed: { opacity: 0.6 },
  label: { fontFamily: fontFamily.bodySemibold, fontSize: fontSize.base, textAlign: 'center' },
});
/**
 * 6 + 32 + 6 gives each option a touch area at least 44 high.
 */
const HIT_SLOP = { top: 6, bottom: 6 };

/** A row of mutually exclusive options. */
export function SegmentedButton({
  fullWidth = false,
  accessibilityLabel,
  testID,
  children,
}: {
  /**
   * Stretches the group across its parent. Otherwise it is as wide as its options need.
   */
  fullWidth?: boolean;
  /**
   * Names the group as a whole; each option is named by its own label.
   */
  accessibilityLabel?: string;
  testID?: string;
  /** The options, as `SegmentedButtonOption` elements. */
  children?: ReactNode;
}) {
  const { colors } = useTheme();
  return (
    <View
      accessibilityRole="radiogroup"
      accessibilityLabel={accessibilityLabel}
      style={[
        styles.row,
        fullWidth && styles.full,
        { backgroundColor: colors.backgroundSegmentedButton, borderColor: colors.borderSegmentedButton },
      ]}
      testID={testID}
    >
      {children}
    </View>
  );
}

export interface SegmentedButtonOptionProps {
  checked: boolean;
  /**
   * Gets no value and is also called for an option that is already checked, so the handler has to
   * cope with a repeated choice.
   */
  onChange: () => void;
  /**
   * Cut after two lines on screen, but passed whole as the accessibility label.
   */
  label: string;
  testID?: string;
}

export function SegmentedButtonOption({ checked, onChange, label, testID }: SegmentedButtonOptionProps) {
  const { colors } = useTheme();
  // The pressed look is only for unchecked options. A checked one keeps its background and doesn't
  // dim.
  return (
    <CoreInteractive
      accessibilityRole="radio"
      accessibilityState={{ checked }}
      accessibilityLabel={label}
      hitSlop={HIT_SLOP}
      onPress={onChange}
      style={({ pressed }) => [
        styles.option,
        checked
          ? { backgroundColor: colors.backgroundSegmentedButtonOptionSelected }
          : pressed && styles.pressed,
      ]}
      testID={testID}
    >
      <Text
        numberOfLines={2}
        maxFontSizeMultiplier={MAX_FONT_SIZE_MULTIPLIER}
        style={[styles.label, { color: checked ? colors.textSegmentedButtonSelected : colors.textBase }]}
      >
        {label}
      </Text>
    </CoreInteractive>
  );
}
