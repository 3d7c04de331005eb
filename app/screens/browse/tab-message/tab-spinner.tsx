import { StyleSheet, View } from 'react-native';
import { LoadingSpinner, spacing } from '#app/components';
import { CATEGORY_SPINNER_DELAY_MS } from '#app/screens/shared/media-cards';

/** A spinner in place of a list while its first page loads. A fast response never shows it. */
export const TabSpinner = () => (
  <View style={styles.spinner}>
    <LoadingSpinner delay={CATEGORY_SPINNER_DELAY_MS} />
  </View>
);

const styles = StyleSheet.create({ spinner: { alignItems: 'center', padding: spacing.s0400 } });
