/*
 * Draws a rounded, pressable label in a selected or an unselected look, with a close icon only
 * while selected. The tag changes nothing itself: the press goes to the caller's `onPress` with
 * the other passed-on props, and the look follows `status`.
 */
import { StyleSheet } from 'react-native';
import { CoreInteractive, type CoreInteractiveProps, CoreText } from '../core';
import { IconClose } from '../icons';
import { borderWidth, radii, spacing, useTheme } from '../theme';

const styles = StyleSheet.create({
  tag: {
    flexDirection: 'row',
    alignItems: 'center',
    alignSelf: 'flex-start',
    maxWidth: '100%',
    gap: spacing.s0050,
    minHeight: 32,
    paddingStart: spacing.s0150,
    paddingEnd: spacing.s0100,
    borderWidth: borderWidth.default,
    borderRadius: radii.rounded,
  },
  pressed: { opacity: 0.6 },
});
/**
 * Adds to the tag's minimum height of 32: 6 + 32 + 6 makes a touch area at least 44 high.
 */
const HIT_SLOP = { top: 6, bottom: 6 };

export interface FormTagProps
  extends Pick<CoreInteractiveProps, 'onPress' | 'accessibilityLabel' | 'accessibilityHint' | 'testID'> {
  /**
   * Cut to one line on screen, but passed whole as the accessibility label unless the caller gives
   * another.
   */
  label: string;
  status?: 'selected' | 'unselected';
}

/** The tag of an active filter. Pressing it removes the filter. */
export function FormTag({ label, status = 'selected', accessibilityLabel = label, ...rest }: FormTagProps) {
  const { colors } = useTheme();
  const isSelected = status === 'selected';
  // The name of a theme colour rather than its value, which is what both the text and the icon are
  // given.
  const text = isSelected ? 'textInverse' : 'textTag';
  return (
    <CoreInteractive
      {...rest}
      accessibilityLabel={accessibilityLabel}
      hitSlop={HIT_SLOP}
      style={({ pressed }) => [
        styles.tag,
        {
          backgroundColor: isSelected ? colors.backgroundTagActive : colors.backgroundTagUnselected,
          borderColor: isSelected ? colors.backgroundTagActive : colors.borderTag,
        },
        pressed && styles.pressed,
      ]}
    >
      <CoreText bold colorOverride={text} numberOfLines={1}>
        {label}
      </CoreText>
      {isSelected && <IconClose size={16} fillColor={text} />}
    </CoreInteractive>
  );
}
