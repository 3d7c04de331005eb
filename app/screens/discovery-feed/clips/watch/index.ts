export { type ClipSwipeSignals, useClipSwipeCwtSignals } from './swipe-signals';
export { useClipWatchTracking } from './use-clip-watch-tracking';
