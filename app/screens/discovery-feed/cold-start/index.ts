export { FeedCoverGate, hostFeedCover, useAppLaunchConsumed, useFeedMountedAfterCover } from './cover';
export { FEED_COLD_LOAD_DEFER_FALLBACK_MS, useDeferFeedColdLoad } from './deferral';
export {
  __resetParseMemo,
  __resetUsedPreloads,
  PreloadedFeedProvider,
  parsePreloadedFeed,
  takePreloadedFeed,
  usePreloadedFeed,
  useSeedCurrentUserFromPreload,
  useSeedQuery,
} from './preloaded-feed';
