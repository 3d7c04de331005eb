import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { spacing } from '#app/components';

const styles = StyleSheet.create({
  actions: { flexDirection: 'row', gap: spacing.s0100 },
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.s0150 },
  text: { flex: 1, minWidth: 0, gap: spacing.s0025 },
});

/** A row across the sheet, which `fullWidth` buttons share equally. */
export const SheetActions = ({ children }: { children?: ReactNode }) => (
  <View style={styles.actions}>{children}</View>
);

/** Content that takes the width left by a picture before it or a button after it. */
export const SheetRow = ({
  start,
  end,
  children,
}: {
  start?: ReactNode;
  end?: ReactNode;
  children?: ReactNode;
}) => (
  <View style={styles.row}>
    {start}
    <View style={styles.text}>{children}</View>
    {end}
  </View>
);
