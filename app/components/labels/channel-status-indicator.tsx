import { StyleSheet, View } from 'react-native';
import { type ColorRole, radii, useTheme } from '../theme';

const styles = StyleSheet.create({
  dot: { width: 8, height: 8, borderRadius: radii.rounded },
  ring: { alignSelf: 'flex-start', padding: 2, borderRadius: radii.rounded },
});

/** The dot beside a channel that is live. The mask is the colour of a rim around it. */
export function ChannelStatusIndicator({ mask, testID }: { mask?: ColorRole; testID?: string }) {
  const { colors } = useTheme();
  const dot = <View style={[styles.dot, { backgroundColor: colors.fillLive }]} testID={testID} />;
  if (!mask) return dot;
  return (
    <View style={[styles.ring, { backgroundColor: colors[mask] }]} testID={testID && `${testID}-mask`}>
      {dot}
    </View>
  );
}
