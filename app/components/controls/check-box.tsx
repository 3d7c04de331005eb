import { StyleSheet, View } from 'react-native';
import { CoreInteractive, CoreText } from '../core';
import { hitSlopFor } from '../core/minimum-hit-area';
import { IconCheck } from '../icons';
import { borderWidth, radii, spacing, useTheme } from '../theme';

const SIZE = 20;
const HIT_SLOP = hitSlopFor(SIZE, SIZE);

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.s0100 },
  // A text by itself doesn't shrink on a phone.
  label: { flexShrink: 1 },
  disabled: { opacity: 0.5 },
  box: {
    width: SIZE,
    height: SIZE,
    borderRadius: radii.small,
    borderWidth: borderWidth.checkbox,
    alignItems: 'center',
    justifyContent: 'center',
  },
});

export interface CheckBoxProps {
  checked: boolean;
  disabled?: boolean;
  onChange?: () => void;
  label?: string;
  accessibilityLabel?: string;
  testID?: string;
}

export function CheckBox({
  checked,
  disabled = false,
  onChange,
  label,
  accessibilityLabel = label,
  testID,
}: CheckBoxProps) {
  const { colors } = useTheme();
  const color = checked ? colors.backgroundInputCheckboxChecked : colors.borderInputCheckbox;
  return (
    <CoreInteractive
      accessibilityRole="checkbox"
      accessibilityState={{ checked, disabled }}
      accessibilityLabel={accessibilityLabel}
      disabled={disabled}
      onPress={onChange}
      hitSlop={HIT_SLOP}
      style={[styles.row, disabled && styles.disabled]}
      testID={testID}
    >
      <View style={[styles.box, { borderColor: color, backgroundColor: checked ? color : undefined }]}>
        {checked && <IconCheck size={16} fillColor="textInverse" />}
      </View>
      {label !== undefined && (
        <View style={styles.label}>
          <CoreText>{label}</CoreText>
        </View>
      )}
    </CoreInteractive>
  );
}
