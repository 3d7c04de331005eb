import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { CoreImage, commonColors, radii } from '#app/components';

const styles = StyleSheet.create({
  box: { borderRadius: radii.medium, overflow: 'hidden' },
  image: { width: '100%', height: '100%' },
  silhouette: { tintColor: commonColors.black, opacity: 0.45 },
});

/** The image style of a badge that the viewer hasn't earned. */
export const silhouetteStyle = styles.silhouette;

interface RewardImageProps {
  reward: { name: string; imageURL?: string | null };
  size: number;
  style?: StyleProp<ViewStyle>;
}

/** A reward's art in a square. Without art the square stays empty. */
export const RewardImage = ({ reward, size, style }: RewardImageProps) => (
  <View style={[styles.box, { width: size, height: size }, style]}>
    {reward.imageURL ? <CoreImage src={reward.imageURL} alt={reward.name} style={styles.image} /> : null}
  </View>
);
