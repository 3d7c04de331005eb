/*
 * Sets the following icon and a smaller downward angle side by side, in the same colour.
 */
import { StyleSheet, View } from 'react-native';
import { IconAngleDown, IconNavFollowing, type IconProps } from '#app/components';

/** The "following" icon, with a hint of further options. */
export function ProfileFollowingIcon({ size = 20, fillColor }: Pick<IconProps, 'size' | 'fillColor'>) {
  // The angle has 60% of the icon's size but at least 14: 20 gives 14, and 30 gives 18.
  return (
    <View style={styles.row}>
      <IconNavFollowing size={size} fillColor={fillColor} />
      <IconAngleDown size={Math.max(14, size * 0.6)} fillColor={fillColor} />
    </View>
  );
}

const styles = StyleSheet.create({ row: { flexDirection: 'row', alignItems: 'center', gap: 8 } });
