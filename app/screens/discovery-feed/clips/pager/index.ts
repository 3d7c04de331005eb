export { AutoAdvance } from './auto-advance';
export { ClipPagerContext } from './context';
export { ClipPagerFrame } from './frame';
export { useIsClipHeld, useReportClipHeld } from './held';
