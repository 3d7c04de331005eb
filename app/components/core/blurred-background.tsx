import { StyleSheet, View } from 'react-native';
import { useTheme } from '../theme';
import { CoreImage } from './core-image';

const THUMBNAIL_MARKERS = ['/vexora-vap-video-assets-', 'clip-media-assets'];
const SIZE_SUFFIX = /^([^?#]*)-(\d+)x(\d+)(\.[^-/?#]+(?:[?#].*)?)$/;
const BACKDROP_SIZES = { portrait: '45x80', landscape: '80x45' };

/** The orientation of a clip thumbnail, read from its URL. Null for any other URL. */
export function clipThumbnailOrientation(url: string): 'portrait' | 'landscape' | null {
  const match = THUMBNAIL_MARKERS.some((marker) => url.includes(marker)) && SIZE_SUFFIX.exec(url);
  if (!match) return null;
  const [, , width, height] = match;
  return url.includes('/portrait/') || Number(width) < Number(height) ? 'portrait' : 'landscape';
}

/** The URL of a clip thumbnail in another size, such as "80x45". Null for any other URL. */
export function blurThumbnailUrl(url: string, sizes: { portrait: string; landscape: string }): string | null {
  const orientation = clipThumbnailOrientation(url);
  return orientation && url.replace(SIZE_SUFFIX, `$1-${sizes[orientation]}$4`);
}

/** A soft, darkened backdrop. Scaling up a tiny thumbnail is cheaper than a blur filter. */
export function ClipBlurredBackground({
  thumbnailURL,
  testID,
}: {
  thumbnailURL?: string | null;
  testID?: string;
}) {
  const backgroundColor = useTheme().colors.backgroundOverlay;
  if (!thumbnailURL) return null;
  const src = blurThumbnailUrl(thumbnailURL, BACKDROP_SIZES) ?? thumbnailURL;
  return (
    <View pointerEvents="none" style={StyleSheet.absoluteFill} testID={testID}>
      <CoreImage src={src} alt="" resizeMode="cover" style={styles.image} />
      <View style={[StyleSheet.absoluteFill, { backgroundColor }]} />
    </View>
  );
}

const styles = StyleSheet.create({ image: { width: '100%', height: '100%' } });
