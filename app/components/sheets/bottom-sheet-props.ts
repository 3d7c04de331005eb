import type { ReactNode } from 'react';

export interface BottomSheetProps {
  visible: boolean;
  /** Called when the viewer asks to close the sheet. The caller responds by turning `visible` off. */
  onClose: () => void;
  /** Called once the closing animation has ended. Keep the content until then. */
  onClosed?: () => void;
  /** Called when the viewer dismissed the sheet: by dragging, pressing outside, or the back action. */
  onDismiss?: () => void;
  title?: string;
  /** Leads from a page of the sheet to the one before. Adds an arrow, which the phone's back button presses, too. */
  onBack?: () => void;
  titleAlignment?: 'center';
  headerActionsEnd?: ReactNode;
  /** Stays above the body and reaches the sheet's edges, also the upper one. The sheet can be dragged by it. */
  header?: ReactNode;
  /** Lets the body scroll. Turn this off for a body that has a fixed height or scrolls by itself. */
  scrollable?: boolean;
  /** Lets the viewer drag the sheet between its detents. */
  resizable?: boolean;
  /**
   * The height at which the sheet opens, in per cent of the screen's. Without it the sheet is as high as its content.
   */
  initialDetent?: number;
  maximumDetent?: number;
  dismissOnDrag?: boolean;
  avoidKeyboard?: boolean;
  /** Rendered over the body. */
  overlay?: ReactNode;
  /** While the condition holds, the sheet is a panel at the side. */
  renderAsAboveBreakpoint?: 'side';
  breakpointCondition?: () => boolean;
  sideWidth?: number;
  /** The body goes on to the very edge of the screen. */
  bodyExtendsBelowSafeArea?: boolean;
  /** What screen readers call a sheet without a `title`. */
  accessibilityLabel?: string;
  testID?: string;
  children?: ReactNode;
}

/** The callbacks through which a sheet backing reports to `useBackingHandoff`. */
export interface SheetLifecycle {
  onClosed: () => void;
  onDismiss: () => void;
}
