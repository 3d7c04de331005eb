/*
 * Shows the chosen option's label in a field, and opens a menu anchored to that field to pick
 * another. Only whether the menu is open is kept here. A pick closes the menu and goes to the
 * caller, and the field changes once a new `value` comes back.
 */
import { useRef, useState } from 'react';
import { type HostInstance, StyleSheet, View } from 'react-native';
import { CoreInteractive, CoreText } from '../core';
import { IconAngleDown } from '../icons';
import { DropDownMenu } from '../overlays';
import { borderWidth, radii, spacing, useTheme } from '../theme';

const styles = StyleSheet.create({
  own: { alignSelf: 'flex-start' },
  full: { alignSelf: 'stretch' },
  field: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: spacing.s0100,
    minHeight: 40,
    paddingStart: spacing.s0150,
    paddingEnd: spacing.s0100,
    borderWidth: borderWidth.default,
    borderRadius: radii.medium,
  },
  value: { flexShrink: 1 },
  disabled: { opacity: 0.5 },
});

export interface SelectProps<Value extends string | number> {
  value: Value;
  /**
   * Values have to differ even as strings: the field shows the first match, and the menu uses the
   * string as the item's id, so 1 and '1' would clash.
   */
  options: readonly { value: Value; label: string }[];
  /**
   * Also called when the viewer picks the option that is already selected.
   */
  onValueChange: (value: Value) => void;
  accessibilityLabel: string;
  accessibilityHint?: string;
  /**
   * Stretches the field across its parent and asks for the larger menu size.
   */
  fullWidth?: boolean;
  disabled?: boolean;
  testID?: string;
}

/** A field that shows the selected option and opens a list of the others. */
export function Select<Value extends string | number>({
  value,
  options,
  onValueChange,
  accessibilityLabel,
  accessibilityHint,
  fullWidth = false,
  disabled = false,
  testID,
}: SelectProps<Value>) {
  const { colors } = useTheme();
  // Points at the view around the field, which the menu uses as its anchor.
  const anchorRef = useRef<HostInstance>(null);
  const [isOpen, setOpen] = useState(false);
  const close = () => setOpen(false);
  // A `value` that is missing from `options` doesn't throw: the field just has no label to show.
  const chosen = options.find((option) => option.value === value)?.label ?? '';
  // `collapsable={false}` stops Android from flattening the outer view away, which would leave the
  // menu without a native view as its anchor.
  return (
    <View ref={anchorRef} collapsable={false} style={fullWidth ? styles.full : styles.own}>
      <CoreInteractive
        accessibilityLabel={`${accessibilityLabel}, ${chosen}`}
        accessibilityHint={accessibilityHint}
        accessibilityState={{ expanded: isOpen }}
        disabled={disabled}
        onPress={() => setOpen(true)}
        style={({ pressed }) => [
          styles.field,
          {
            borderColor: colors.borderInput,
            backgroundColor: pressed ? colors.backgroundInteractableActive : undefined,
          },
          disabled && styles.disabled,
        ]}
        testID={testID}
      >
        <View style={styles.value}>
          <CoreText numberOfLines={1}>{chosen}</CoreText>
        </View>
        <IconAngleDown size={20} />
      </CoreInteractive>
      <DropDownMenu
        show={isOpen}
        anchorRef={anchorRef}
        accessibilityLabel={accessibilityLabel}
        onRequestClose={close}
        size={fullWidth ? 'md' : 'sm'}
        items={options.map((option) => ({
          id: String(option.value),
          children: option.label,
          selected: option.value === value,
          onPress() {
            // Closes before reporting, so the menu goes away even if the caller's handler throws.
            close();
            onValueChange(option.value);
          },
          testID: testID && `${testID}-${option.value}`,
        }))}
        testID={testID && `${testID}-menu`}
      />
    </View>
  );
}
