import { StyleSheet, View } from 'react-native';
import { ChannelStatusIndicator } from '#app/components';

/** The dot in the viewer-count pill. */
export const LivePillDotIcon = () => (
  <View style={styles.slot}>
    <ChannelStatusIndicator />
  </View>
);

const styles = StyleSheet.create({
  slot: { width: 12, height: 16, alignItems: 'flex-end', justifyContent: 'center' },
});
