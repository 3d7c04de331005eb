export { createWatchTimeCounter, FROZEN_THRESHOLD_MS } from './counter';
export { type ClipSwipeSignals, useClipSwipeCwtSignals } from './swipe-signals';
export { useClipWatchTracking } from './use-clip-watch-tracking';
