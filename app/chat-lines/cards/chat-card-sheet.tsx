import type { ReactNode } from 'react';
import { BottomSheet } from '#app/components';

export interface ChatCardSheetProps {
  visible: boolean;
  /** The heights at which it rests, from the lowest, in per cent of the screen; as high as its content without. */
  snapPoints?: readonly number[];
  /** The height to open at. */
  index?: number;
  /** Off for a content that keeps its drags, such as a list. */
  enableContentPanningGesture?: boolean;
  overlay?: ReactNode;
  /** The viewer wants it closed. */
  onRequestClose: () => void;
  /** The viewer has put it away. */
  onClose?: () => void;
  /** It is gone, for whatever reason. */
  onDismissed?: () => void;
  accessibilityLabel?: string;
  testID?: string;
  children?: ReactNode;
}

/** In which a chat opens the card of a viewer or an emote. */
export const ChatCardSheet = ({
  snapPoints,
  index = 0,
  enableContentPanningGesture = true,
  onRequestClose,
  onClose,
  onDismissed,
  ...sheet
}: ChatCardSheetProps) => (
  <BottomSheet
    {...sheet}
    initialDetent={snapPoints?.[index]}
    maximumDetent={snapPoints?.at(-1)}
    scrollable={enableContentPanningGesture}
    onClose={onRequestClose}
    onDismiss={onClose}
    onClosed={onDismissed}
  />
);
