import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';
import { CoreText, Interactable, spacing } from '#app/components';

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.s0150,
    width: '100%',
    minHeight: spacing.s0600,
    paddingHorizontal: spacing.s0150,
  },
});

interface MenuRowProps {
  icon: ReactNode;
  label: string;
  onPress(): void;
  destructive?: boolean;
  testID?: string;
}

/** A row of a menu sheet. */
export const MenuRow = ({ icon, label, onPress, destructive, testID }: MenuRowProps) => (
  <Interactable
    style={styles.row}
    accessibilityRole="button"
    accessibilityLabel={label}
    onPress={() => onPress()}
    testID={testID}
  >
    {icon}
    <CoreText color={destructive ? 'error' : undefined}>{label}</CoreText>
  </Interactable>
);
