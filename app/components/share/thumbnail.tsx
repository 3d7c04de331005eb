import { type ImageStyle, StyleSheet, useWindowDimensions, View } from 'react-native';
import { clamp } from '#app/platform';
import { CoreImage } from '../core';
import { radii, spacing } from '../theme';

const MIN_HEIGHT = 80;
const MAX_HEIGHT = 280;
const LANDSCAPE = 16 / 9;
const PORTRAIT = 9 / 16;
const SIDE_MARGINS = 32;
/** The sheet's title and its actions, which stay in view in a low window. */
const SHEET_REST = 190;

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
  const maxHeight = clamp(window.height - SHEET_REST, MIN_HEIGHT, MAX_HEIGHT);
  const maxWidth = maxHeight * LANDSCAPE;
  const shape: ImageStyle = isPortraitThumbnail
    ? { width: maxHeight * PORTRAIT, aspectRatio: PORTRAIT }
    : {
        // A phone takes the height from this width, even if `maxWidth` then narrows the picture.
        width: fitContainerWidth ? '100%' : Math.min(window.width - SIDE_MARGINS, maxWidth),
        maxWidth,
        aspectRatio: LANDSCAPE,
      };
  return (
    <View style={styles.row}>
      <CoreImage
        src={thumbnailURL}
        alt={accessibilityLabel}
        resizeMode="contain"
        style={[styles.image, shape]}
        testID={testID}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  row: { alignItems: 'center', paddingVertical: spacing.s0100 },
  image: { minHeight: MIN_HEIGHT, borderRadius: radii.large },
});
