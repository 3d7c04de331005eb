import type { ViewStyle } from 'react-native';
import { creativeAspectRatio } from '#app/ads/display';
import type { ActiveSda } from '#app/player';
import type { Size } from '#app/theatre-session';

/** The video keeps the top left corner; the creative shows in the L around it. */
const SQUEEZE = { right: '25%', bottom: '25%' } as const;

/**
 * How the video and its controls give way to an ad in their box. Each inset reads only the side of `frame` that it
 * leaves unchanged, so the next layout gives the same result.
 */
export function resolveVideoInset({ format, bid }: ActiveSda, frame: Size): ViewStyle | undefined {
  const aspectRatio = creativeAspectRatio(bid.width, bid.height);
  switch (format) {
    case 'lowerThird':
    case 'shoppableTiles':
      return { bottom: frame.width / aspectRatio };
    case 'leftThird':
      return { left: frame.height * aspectRatio };
    case 'skyscraper':
      return { right: frame.height * aspectRatio };
    case 'squeezeback':
      return SQUEEZE;
    case 'verticalVideo':
      return undefined;
  }
}
