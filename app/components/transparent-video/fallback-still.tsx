import { CoreImage, type CoreImageProps } from '../core';

interface FallbackStillProps extends Pick<CoreImageProps, 'style' | 'testID'> {
  image?: string;
}

/** The still that replaces a transparent video. Renders nothing without an image. */
export function FallbackStill({ image, ...rest }: FallbackStillProps) {
  return image ? <CoreImage {...rest} src={image} alt="" resizeMode="contain" /> : null;
}
