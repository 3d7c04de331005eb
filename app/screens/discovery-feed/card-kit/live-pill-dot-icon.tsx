import { StyleSheet, View } from 'react-native';
import { ChannelStatusIndicator } from '#app/components';

/** The dot in a pill that says how many watch. */
export const LivePillDotIcon = () => (
  <View style={styles.slot}>
    <ChannelStatusIndicator />
  </View>
);

const styles = StyleSheet.create({
  slot: { width: 12, height: 16, alignItems: 'flex-end', justifyContent: 'center' },
});
