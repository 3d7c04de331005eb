import type { ReactNode } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { CoreText, spacing } from '#app/components';

interface ShelfRowProps {
  title: string;
  children: ReactNode;
  testID: string;
}

/** A heading above cards that scroll sideways, out to the edges of the padded list header. */
export const ShelfRow = ({ title, children, testID }: ShelfRowProps) => (
  <View style={styles.shelf} testID={testID}>
    <CoreText type="heading" family="body" bold accessibilityRole="header">
      {title}
    </CoreText>
    <ScrollView
      horizontal
      nestedScrollEnabled
      showsHorizontalScrollIndicator={false}
      scrollsToTop={false}
      style={styles.scroll}
      contentContainerStyle={styles.cards}
    >
      {children}
    </ScrollView>
  </View>
);

const styles = StyleSheet.create({
  shelf: { gap: spacing.s0100, paddingBottom: spacing.s0150 },
  scroll: { marginHorizontal: -spacing.s0200 },
  cards: { gap: spacing.s0100, paddingHorizontal: spacing.s0200 },
});
