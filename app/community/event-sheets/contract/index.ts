export { SheetCountdownBar } from './countdown-bar';
export { SheetActions, SheetRow } from './layout';
export type {
  EventSheetFragment,
  EventSheetProps,
  EventSheetSession,
  SheetOptionRow,
  SheetOptionsProps,
} from './types';
