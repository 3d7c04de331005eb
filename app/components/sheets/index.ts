export * from './bottom-sheet';
export type { BottomSheetProps } from './bottom-sheet-props';
export * from './defer-until-closed';
export * from './in-sheet-overlay';
export { SheetBackingProvider, useSheetBacking } from './sheet-backing';
export { BottomSheetHeader, BottomSheetHeaderCloseAction } from './sheet-header';
export { BottomSheetItem } from './sheet-item';
export { SheetOverlay, SheetOverlayHostContext, SheetOverlayPlacementContext } from './sheet-overlay';
export { useSheetHandoff } from './use-sheet-handoff';
