import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import { TouchArea } from '../core';
import { spacing } from '../theme';
import { Toggle, type ToggleProps } from './toggle';

interface SwitchRowProps extends Omit<ToggleProps, 'label'> {
  accessibilityLabel: string;
  /** What the switch is for. Other controls among it keep their own touches. */
  children: ReactNode;
  style?: StyleProp<ViewStyle>;
}

/** A switch at the end of a row. A touch anywhere in the row flips it. */
export function SwitchRow({ children, style, ...toggle }: SwitchRowProps) {
  const { checked, onValueChange, disabled } = toggle;
  return (
    <TouchArea onPress={disabled ? undefined : () => onValueChange?.(!checked)} style={[styles.row, style]}>
      {children}
      <Toggle {...toggle} />
    </TouchArea>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.s0100, minHeight: 44 },
});
