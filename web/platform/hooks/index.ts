export { copyTextToClipboard } from './clipboard';
export { closeDialogLabel, type DialogPositioner, type DialogState, useDialogState } from './dialog-state';
export { useGroupFocusFallback } from './group-focus-fallback';
export { useImageLoaded } from './image-loaded';
export { useIsMounted } from './is-mounted';
export { BREAKPOINT_WIDTHS, Breakpoint, useBreakpoint, useMediaQuery, useMediaWidthQuery } from './media';
export { useIsPageLoaded } from './page-loaded';
export { type Pagination, type PaginationOptions, type PaginationProps, usePagination } from './pagination';
export { usePendingAction } from './pending-action';
export {
  onPopupClose,
  openBlankPopup,
  openCenteredPopup,
  popupWindowName,
  startPostingMessagesToPopup,
} from './popups';
export { ResizeDetector, type ResizeOptions, useElementResizeObserver, useResizeObserver } from './resize';
export { type SteadyRow, useSteadyList } from './steady-list';
export { Throttle } from './throttle';
