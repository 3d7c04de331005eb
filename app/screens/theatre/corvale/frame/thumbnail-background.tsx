import { StyleSheet, View } from 'react-native';
import { commonColors, RemoteImage } from '#app/components';

interface CorvaleThumbnailBackgroundProps {
  previewImageURL: string | null | undefined;
  testID?: string;
}

/** The stream's preview image, blurred, behind the video or in its place. */
export const CorvaleThumbnailBackground = ({
  previewImageURL: uri,
  testID = 'corvale-thumbnail-background',
}: CorvaleThumbnailBackgroundProps) => (
  <View style={styles.backdrop} pointerEvents="none" aria-hidden testID={testID}>
    {uri ? <RemoteImage source={{ uri }} resizeMode="cover" blurRadius={8} style={styles.image} /> : null}
  </View>
);

const styles = StyleSheet.create({
  // Dim, so that it doesn't compete with the video or the text over it.
  image: { ...StyleSheet.absoluteFill, opacity: 0.25 },
  backdrop: { ...StyleSheet.absoluteFill, backgroundColor: commonColors.black },
});
