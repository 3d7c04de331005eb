import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { spacing, TextField } from '#app/components';
import { TAB_PADDING } from './tab-parts';

interface SearchHeaderProps {
  label: string;
  query: string;
  onChange(query: string): void;
  testID: string;
  /** The row below the field, such as a count. */
  children: ReactNode;
}

/** A search field that stays above a tab's list. */
export const SearchHeader = ({ label, query, onChange, testID, children }: SearchHeaderProps) => (
  <View style={styles.header}>
    <TextField
      accessibilityLabel={label}
      placeholder={label}
      value={query}
      onChangeText={onChange}
      autoCapitalize="none"
      autoCorrect={false}
      testID={testID}
    />
    <View style={styles.row}>{children}</View>
  </View>
);

const styles = StyleSheet.create({
  header: { paddingHorizontal: TAB_PADDING, paddingVertical: spacing.s0100 },
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
});
