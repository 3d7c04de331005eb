import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { CoreImage } from '../core';
import { radii, spacing } from '../theme';

const MAX_HEIGHT = 280;
const LANDSCAPE = 16 / 9;
const PORTRAIT = 9 / 16;
const MAX_WIDTH = MAX_HEIGHT * LANDSCAPE;
const SIDE_MARGINS = 32;

interface ShareSheetThumbnailProps {
  thumbnailURL: string;
  isPortraitThumbnail: boolean;
  /** For a side panel, which is narrower than the window. */
  fitContainerWidth?: boolean;
  accessibilityLabel: string;
  testID?: string;
}

export function ShareSheetThumbnail({
  thumbnailURL,
  isPortraitThumbnail,
  fitContainerWidth = false,
  accessibilityLabel,
  testID,
}: ShareSheetThumbnailProps) {
  const window = useWindowDimensions();
  const width = fitContainerWidth ? '100%' : window.width - SIDE_MARGINS;
  return (
    <View style={styles.row}>
      <CoreImage
        src={thumbnailURL}
        alt={accessibilityLabel}
        resizeMode="contain"
        style={[styles.image, isPortraitThumbnail ? styles.portrait : [styles.landscape, { width }]]}
        testID={testID}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  row: { alignItems: 'center', paddingVertical: spacing.s0100 },
  image: { minHeight: 80, maxHeight: MAX_HEIGHT, borderRadius: radii.large },
  portrait: { width: MAX_HEIGHT * PORTRAIT, aspectRatio: PORTRAIT },
  landscape: { maxWidth: MAX_WIDTH, aspectRatio: LANDSCAPE },
});
