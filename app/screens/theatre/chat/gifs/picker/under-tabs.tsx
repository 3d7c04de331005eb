import type { ReactNode } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';

interface UnderTabsProps {
  tabsSlot: ReactNode;
  children: ReactNode;
  testID?: string;
}

/** The palette's tabs over what shows in place of the picker. That scrolls, since the palette may be low. */
export const UnderTabs = ({ tabsSlot, children, testID }: UnderTabsProps) => (
  <View style={styles.stack}>
    {tabsSlot}
    <ScrollView contentContainerStyle={styles.content} keyboardShouldPersistTaps="handled" testID={testID}>
      {children}
    </ScrollView>
  </View>
);

const styles = StyleSheet.create({
  stack: { flex: 1, gap: 8, paddingHorizontal: 8 },
  content: { flexGrow: 1, paddingBottom: 8 },
});
