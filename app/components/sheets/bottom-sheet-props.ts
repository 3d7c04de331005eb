import type { ReactNode } from 'react';

export interface BottomSheetProps {
  visible: boolean;
  /** The viewer asked to close it. The caller answers by turning `visible` off. */
  onClose: () => void;
  /** It is gone; until then the caller keeps its content. */
  onClosed?: () => void;
  /** It is gone because the viewer put it away: by dragging, by a tap beside it or by the back action. */
  onDismiss?: () => void;
  title?: string;
  titleAlignment?: 'center';
  headerActionsEnd?: ReactNode;
  /** Stays above the body and reaches the sheet's edges, also the upper one. The sheet can be dragged by it. */
  header?: ReactNode;
  /** Off for a body that has a fixed height or scrolls by itself. */
  scrollable?: boolean;
  /** The viewer may drag it between its heights. */
  resizable?: boolean;
  /** Per cent of the screen's height. Without it the sheet is as high as its content. */
  initialDetent?: number;
  maximumDetent?: number;
  dismissOnDrag?: boolean;
  avoidKeyboard?: boolean;
  /** Drawn over the body. */
  overlay?: ReactNode;
  /** While the condition holds, the sheet is a panel at the side. */
  renderAsAboveBreakpoint?: 'side';
  breakpointCondition?: () => boolean;
  sideWidth?: number;
  /** The body goes on to the very edge of the screen. */
  bodyExtendsBelowSafeArea?: boolean;
  accessibilityLabel?: string;
  testID?: string;
  children?: ReactNode;
}

/** What a backing tells the hand-off. */
export interface SheetLifecycle {
  onClosed: () => void;
  onDismiss: () => void;
}
