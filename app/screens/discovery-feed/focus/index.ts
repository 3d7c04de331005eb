export { hostAccessibilityOrder, useAndroidFeedAccessibilityOrder } from './accessibility-order';
export {
  ActiveCardProvider,
  type ActiveCardStore,
  createActiveCardStore,
  useActiveCardStoreApi,
  useFeedRowRole,
} from './active-card';
export {
  __resetFeedAutoplayEnrollment,
  __resetFeedAutoplaySessionArm,
  FEED_AUTOPLAY_MAX_MEMORY_FLAG,
  FEED_DISABLE_AUTOPLAY_FLAG,
  FeedAutoplayExperimentProvider,
  FeedAutoplayProvider,
  FeedRowIndexContext,
  FeedTabShownContext,
  FeedTapToPlayContext,
  useAutoplayedGetter,
  useFeedAutoplayDisabled,
  useFirstMountLatch,
  useStartTapToPlay,
  useTapToPlay,
} from './autoplay';
export { type FocusGeometry, isVideoBoxOnScreen, resolveActiveCardByFocusLine } from './focus-line';
export { createPlayerMountSpeedGate, type PlayerMountSpeedGate, usePlayerMountSpeedGate } from './mount-gate';
export { createRowsInView, type RowsInView, RowsInViewContext, useIsRowInView } from './rows-in-view';
export {
  createRowAccessibilityFocus,
  type FeedScrollButtons,
  FeedScrollButtonsContext,
  useRowAccessibilityTarget,
} from './scroll-buttons';
export { FeedSleep } from './sleep';
export { createTapPinnedFocus, useTapPinnedFocus } from './tap-pin';
