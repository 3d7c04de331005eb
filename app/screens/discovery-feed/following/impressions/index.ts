export { createCellImpressionApi } from './cell-api';
export {
  FollowingFirstViewportProvider,
  type FollowingImpressionApi,
  FollowingImpressionProvider,
  FollowingRowsVisibleProvider,
  FollowingWatchStreakVisibleProvider,
  useFollowingFirstViewport,
  useFollowingImpressionApi,
  useFollowingRowsVisible,
  useFollowingWatchStreakVisible,
} from './context';
export { createFirstViewportTracker, type FirstViewportTracker } from './first-viewport';
export { useFollowingFirstViewportGate, useFollowingRowImageGates } from './gates';
export { useFollowingRowImpression } from './use-row-impression';
export { type SectionImpressions, useFollowingSectionImpressions } from './use-section-impressions';
export { useFollowingTabImpressions } from './use-tab-impressions';
