import type { Ref } from 'react';
import { ScrollView, type ScrollViewInstance, type ScrollViewProps, StyleSheet } from 'react-native';
import { spacing } from '#app/components';

const styles = StyleSheet.create({ sections: { gap: spacing.s0150, paddingBottom: spacing.s0100 } });

/** One page of the panel: a column of sections that scrolls. */
export const Page = (props: ScrollViewProps & { ref?: Ref<ScrollViewInstance> }) => (
  <ScrollView {...props} contentContainerStyle={styles.sections} />
);
