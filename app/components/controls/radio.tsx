import type { ReactNode } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { borderWidth, spacing, useTheme } from '../theme';

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'flex-start', gap: spacing.s0100 },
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
/** Reaches up to the neighbouring option. */
const HIT_SLOP = { top: spacing.s0100, bottom: spacing.s0100 };

export interface RadioProps {
  checked: boolean;
  onChange?: () => void;
  label?: ReactNode;
  /** The group that it belongs to. */
  name?: string;
  accessibilityLabel?: string;
  testID?: string;
}

export function Radio({ checked, onChange, label, accessibilityLabel, testID }: RadioProps) {
  const { colors } = useTheme();
  const color = checked ? colors.backgroundInputCheckboxChecked : colors.borderInputCheckbox;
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
      <View style={[styles.ring, { borderColor: color }]}>
        {checked && <View style={[styles.dot, { backgroundColor: color }]} />}
      </View>
      <View style={styles.label}>{label}</View>
    </Pressable>
  );
}
