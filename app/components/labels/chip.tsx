/*
 * Draws a pill-shaped button whose colours depend on whether it is selected. The chip keeps no
 * state: the parent passes `selected` and changes it in `onPress`.
 */
import { StyleSheet, Text } from 'react-native';
import { CoreInteractive, type CoreInteractiveProps, MARK_ROOM, MAX_FONT_SIZE_MULTIPLIER } from '../core';
import { chipLabelLineHeight, fontFamily, fontSize, fontWeight, radii, spacing, useTheme } from '../theme';

/**
 * Exported so that a layout around the chips can use the same height.
 */
export const CHIP_HEIGHT = spacing.s0400;

/**
 * The height is fixed, so the label is held to one line and its font scaling is capped.
 */
const styles = StyleSheet.create({
  chip: {
    alignSelf: 'flex-start',
    flexShrink: 0,
    height: CHIP_HEIGHT,
    justifyContent: 'center',
    paddingHorizontal: spacing.s0150,
    borderRadius: radii.rounded,
  },
  disabled: { opacity: 0.5 },
  label: {
    fontFamily: fontFamily.bodySemibold,
    fontSize: fontSize.base,
    fontWeight: fontWeight.semibold,
    lineHeight: chipLabelLineHeight,
    ...MARK_ROOM,
  },
});
/**
 * Extends the touch area above and below only, so that neighbours in a row don't claim each
 * other's touches.
 */
const HIT_SLOP = { top: spacing.s0075, bottom: spacing.s0075 };

export interface ChipProps
  extends Pick<
    CoreInteractiveProps,
    | 'onPress'
    | 'disabled'
    | 'accessibilityLabel'
    | 'accessibilityRole'
    | 'accessibilityCollectionItem'
    | 'onLayout'
    | 'testID'
  > {
  /**
   * Also what a screen reader says, unless `accessibilityLabel` is given.
   */
  label: string;
  selected?: boolean;
}

/** One of a row of filters or sub-tabs. */
export function Chip({
  label,
  selected = false,
  disabled = false,
  accessibilityLabel = label,
  accessibilityRole = 'tab',
  ...rest
}: ChipProps) {
  // `disabled` is passed on three times: to the button, to the accessibility state and to the
  // opacity.
  const { colors } = useTheme();
  return (
    <CoreInteractive
      {...rest}
      disabled={disabled}
      accessibilityRole={accessibilityRole}
      accessibilityLabel={accessibilityLabel}
      accessibilityState={{ selected, disabled }}
      hitSlop={HIT_SLOP}
      style={[
        styles.chip,
        { backgroundColor: selected ? colors.backgroundInteractableSelected : colors.backgroundTag },
        disabled && styles.disabled,
      ]}
    >
      <Text
        numberOfLines={1}
        maxFontSizeMultiplier={MAX_FONT_SIZE_MULTIPLIER}
        style={[styles.label, { color: selected ? colors.textInteractableSelected : colors.textBase }]}
      >
        {label}
      </Text>
    </CoreInteractive>
  );
}
