import type { ReactNode } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';

/** How a card as high as the page places the parts that otherwise lie over the video. */
export interface PagePlacement {
  /** Wraps the video in its box. The other pieces lie over the whole page. */
  frame(media: ReactNode): ReactNode;
  muteStyle: StyleProp<ViewStyle>;
}
