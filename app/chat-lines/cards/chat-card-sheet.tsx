import type { ReactNode } from 'react';
import { BottomSheet } from '#app/components';

export interface ChatCardSheetProps {
  visible: boolean;
  /** Detents in per cent of the screen, lowest first. Without them the sheet fits its content. */
  snapPoints?: readonly number[];
  /** The index in `snapPoints` of the height to open at. */
  index?: number;
  /** Turn off for content that handles its own drags, such as a list. */
  enableContentPanningGesture?: boolean;
  overlay?: ReactNode;
  /** Called when the viewer asks to close the sheet. */
  onRequestClose: () => void;
  /** Called when the viewer has dismissed the sheet. */
  onClose?: () => void;
  /** Called after the sheet has closed, for any reason. */
  onDismissed?: () => void;
  accessibilityLabel?: string;
  testID?: string;
  children?: ReactNode;
}

/** The sheet for chat's viewer and emote cards. */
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
