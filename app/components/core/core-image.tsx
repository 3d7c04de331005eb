import type { ImageProps, ImageSourcePropType } from 'react-native';
import { rtlMirrorStyle } from '../theme';
import { RemoteImage } from './remote-image';

export interface CoreImageProps
  extends Pick<
    ImageProps,
    'resizeMode' | 'style' | 'onLoad' | 'onError' | 'fadeDuration' | 'blurRadius' | 'testID'
  > {
  src: string | ImageSourcePropType;
  /** The image's text for screen readers. Pass an empty string for a decorative image. */
  alt: string;
  /** Mirrors the image in right-to-left layouts. */
  autoMirror?: boolean;
}

export function CoreImage({
  src,
  alt,
  resizeMode = 'cover',
  style,
  autoMirror = false,
  ...rest
}: CoreImageProps) {
  const name =
    alt === ''
      ? { accessible: false }
      : ({ accessible: true, accessibilityRole: 'image', accessibilityLabel: alt } as const);
  return (
    <RemoteImage
      {...rest}
      {...name}
      source={typeof src === 'string' ? { uri: src } : src}
      resizeMode={resizeMode}
      style={autoMirror ? [style, rtlMirrorStyle()] : style}
    />
  );
}
