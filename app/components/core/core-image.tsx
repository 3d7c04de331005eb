import { Image, type ImageProps, type ImageSourcePropType } from 'react-native';
import { rtlMirrorStyle } from '../theme';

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
    <Image
      {...rest}
      {...name}
      source={typeof src === 'string' ? { uri: src } : src}
      resizeMode={resizeMode}
      style={autoMirror ? [style, rtlMirrorStyle()] : style}
    />
  );
}
