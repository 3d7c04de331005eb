import { useEffect } from 'react';
import { Image, StyleSheet } from 'react-native';
import { CoreImage, useFailedPicture } from '#app/components';
import { isWebUrl, noop, useKeyedState } from '#app/platform';

const MIN_HEIGHT = 120;
const MAX_HEIGHT = 480;

/**
 * An image that a channel chose, at full width and in its own proportions. Only http and https are loaded. One that fails
 * takes no space.
 */
export function PanelImage({ src, alt }: { src: string; alt: string }) {
  const [aspectRatio, setAspectRatio] = useKeyedState<number | undefined>(src, undefined);
  const [failed, setFailed] = useFailedPicture();
  const isShown = isWebUrl(src) && failed !== src;
  useEffect(() => {
    if (!isShown) return;
    Image.getSize(src, (width, height) => setAspectRatio(width / height || undefined), noop);
  }, [src, isShown, setAspectRatio]);
  if (!isShown) return null;
  return (
    <CoreImage
      src={src}
      alt={alt}
      resizeMode="contain"
      style={[styles.image, { aspectRatio }]}
      onError={() => setFailed(src)}
    />
  );
}

const styles = StyleSheet.create({
  image: { width: '100%', maxWidth: '100%', minHeight: MIN_HEIGHT, maxHeight: MAX_HEIGHT },
});
