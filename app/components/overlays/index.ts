export { type AnchorRef, type Rect, useAnchoredPosition } from './anchored-position';
export { useAppear } from './appear';
export { BackButton } from './back-button';
export { Caret } from './caret';
export { colorUnderScrim } from './color-under-scrim';
export { ConfirmationDialog, type ConfirmationDialogProps } from './confirmation-dialog';
export { DialogBody } from './dialog-body';
export { DropDownMenu, type DropDownMenuProps, useMenuDismissal } from './drop-down-menu';
export { FTUEPopover, type FTUEPopoverProps } from './ftue-popover';
export { DISMISS_HIT_AREA_SIZE } from './ftue-popover-parts';
export { INTRO_DIALOG_RADIUS, IntroDialog } from './intro-dialog';
export {
  type MeasurementRoot,
  MeasurementRootProvider,
  useMeasurementRoot,
  useMovableMeasurementRoot,
  WINDOW_ROOT,
} from './measurement-root';
export {
  DropDownMenuHeading,
  DropDownMenuItem,
  type DropDownMenuItemProps,
  DropDownMenuSeparator,
} from './menu-rows';
export { ModalWindow } from './modal-window';
export { OverlayProvider, useOverlayPortal } from './overlay-portal';
export { type Placement, useFloating } from './placement';
export { useSingleSnackbar } from './single-snackbar';
export { type SmallPlayer, useReportSmallPlayer } from './small-player';
export { SNACKBAR_DURATION, type SnackbarSpec, useSnackbar, useSnackbarClearance } from './snackbar-context';
export { ModalSnackbarHost, SnackbarHost } from './snackbar-host';
export { SnackbarProvider } from './snackbar-provider';
export { useStatusBarOver } from './status-bar';
export { Tooltip, type TooltipProps } from './tooltip';
export { closeTopLayer, useTopLayer } from './top-layer';
export { beginOutcomeNotice, useUnseenNotice } from './unseen-notice';
