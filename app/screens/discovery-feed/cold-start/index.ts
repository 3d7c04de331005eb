export { FeedCoverGate, hostFeedCover, useAppLaunchConsumed, useFeedMountedAfterCover } from './cover';
export { FEED_COLD_LOAD_DEFER_FALLBACK_MS, useDeferFeedColdLoad, useMountOnce } from './deferral';
export { resolveInsets } from './insets';
export {
  __resetParseMemo,
  PreloadedFeedProvider,
  parsePreloadedFeed,
  takePreloadedFeed,
  usePreloadedFeed,
  usePreloadedShell,
  useSeedCurrentUserFromPreload,
  useSeedQuery,
} from './preloaded-feed';
