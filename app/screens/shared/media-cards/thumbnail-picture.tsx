import { StyleSheet, View } from 'react-native';
import { CoreImage, useTheme } from '#app/components';
import type { ThumbnailSource } from './stream-thumbnail';

export interface ThumbnailPictureProps {
  source: ThumbnailSource | null;
  blurRadius?: number;
  /** Called when the image has loaded or failed. Never called without a source. */
  onSettled?: () => void;
  testID?: string;
}

/** Fills its parent with a preview image. A portrait image stands over an enlarged, dimmed copy of itself. */
export function ThumbnailPicture({ source, blurRadius, onSettled, testID }: ThumbnailPictureProps) {
  const { colors } = useTheme();
  const image = source && { src: source.uri, alt: '', blurRadius };
  const settling = { onLoad: onSettled, onError: onSettled };
  return (
    <View pointerEvents="none" style={[styles.frame, { backgroundColor: colors.backgroundElevation1 }]}>
      {image && source.vertical && (
        <>
          <CoreImage {...image} style={styles.backdrop} testID={testID && `${testID}-vertical-blur`} />
          <View style={[StyleSheet.absoluteFill, { backgroundColor: colors.backgroundOverlay }]} />
          <CoreImage
            {...image}
            {...settling}
            resizeMode="contain"
            style={styles.portrait}
            testID={testID && `${testID}-vertical-thumb`}
          />
        </>
      )}
      {image && !source.vertical && (
        <CoreImage {...image} {...settling} style={styles.flat} testID={testID && `${testID}-flat-thumb`} />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  frame: { position: 'absolute', inset: 0, alignItems: 'center', overflow: 'hidden' },
  backdrop: { position: 'absolute', width: '100%', height: '100%', transform: [{ scale: 1.3 }] },
  portrait: { height: '100%', aspectRatio: 9 / 16 },
  flat: { width: '100%', height: '100%' },
});
