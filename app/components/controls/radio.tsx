/*
 * Offers two radio controls around one shared mark: one with a free-form label, and one laid out
 * as a row of a sheet. Both take `checked` from the caller and report only that they were pressed.
 * Keeping a single option checked in a group is therefore up to the caller.
 */
import type { ReactNode } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { CoreInteractive, CoreText } from '../core';
import { borderWidth, spacing, useTheme } from '../theme';

/**
 * The radii are half of the widths, which makes the ring and the dot round, so change them
 * together. The label starts from a width of 0 and grows into what the mark leaves, so long text
 * wraps beside the mark instead of pushing it away.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'flex-start', gap: spacing.s0100 },
  sheetRow: { flexDirection: 'row', alignItems: 'center', gap: spacing.s0150, minHeight: 44 },
  ring: {
    width: 18,
    height: 18,
    borderRadius: 9,
    borderWidth: borderWidth.checkbox,
    marginTop: 1,
    alignItems: 'center',
    justifyContent: 'center',
  },
  dot: { width: 9, height: 9, borderRadius: 4.5 },
  label: { flexGrow: 1, flexShrink: 1, flexBasis: 0 },
});
/** Extends the touch area up to the neighbouring option. */
const HIT_SLOP = { top: spacing.s0100, bottom: spacing.s0100 };

export interface RadioProps {
  checked: boolean;
  /**
   * Gets no value, and is also called when the option is already checked.
   */
  onChange?: () => void;
  label?: ReactNode;
  /** The group that it belongs to. */
  name?: string;
  /**
   * Falls back to `label` if that is a string. For any other node there is no fallback, so pass a
   * name with it.
   */
  accessibilityLabel?: string;
  testID?: string;
}

/** A radio button's ring and dot, for a row that is the control itself. */
export function RadioMark({ checked }: Pick<RadioProps, 'checked'>) {
  const { colors } = useTheme();
  // One colour for both parts. An unchecked mark is just the ring, in the border colour.
  const color = checked ? colors.backgroundInputCheckboxChecked : colors.borderInputCheckbox;
  return (
    <View style={[styles.ring, { borderColor: color }]}>
      {checked && <View style={[styles.dot, { backgroundColor: color }]} />}
    </View>
  );
}

export function Radio({ checked, onChange, label, accessibilityLabel, testID }: RadioProps) {
  // The label lies inside the pressable, so touching the text works like touching the ring.
  return (
    <Pressable
      accessibilityRole="radio"
      accessibilityState={{ checked }}
      aria-checked={checked}
      accessibilityLabel={accessibilityLabel ?? (typeof label === 'string' ? label : undefined)}
      onPress={onChange}
      hitSlop={HIT_SLOP}
      style={styles.row}
      testID={testID}
    >
      <RadioMark checked={checked} />
      <View style={styles.label}>{label}</View>
    </Pressable>
  );
}

interface RadioRowProps {
  /**
   * Both the visible text and the name for screen readers.
   */
  label: string;
  checked: boolean;
  bold?: boolean;
  onPress(): void;
  testID?: string;
}

/** One option of a sheet's list. The whole row takes the press. */
export function RadioRow({ label, checked, bold, onPress, testID }: RadioRowProps) {
  return (
    <CoreInteractive
      accessibilityRole="radio"
      accessibilityState={{ checked }}
      accessibilityLabel={label}
      onPress={onPress}
      style={styles.sheetRow}
      testID={testID}
    >
      <RadioMark checked={checked} />
      <View style={styles.label}>
        <CoreText bold={bold}>{label}</CoreText>
      </View>
    </CoreInteractive>
  );
}
