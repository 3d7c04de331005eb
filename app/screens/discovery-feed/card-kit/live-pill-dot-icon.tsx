import { StyleSheet, View } from 'react-native';
import { ChannelStatusIndicator } from '#app/components';

/** The live dot, in a slot sized for a pill on a feed card. */
export const LivePillDotIcon = () => (
  <View style={styles.slot}>
    <ChannelStatusIndicator />
  </View>
);

const styles = StyleSheet.create({
  slot: { width: 12, height: 16, alignItems: 'flex-end', justifyContent: 'center' },
});
