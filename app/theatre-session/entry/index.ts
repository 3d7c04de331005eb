export { useTheatreAvatarPrefetch } from './avatar-prefetch';
export { prefetchTheatreChannel } from './channel-prefetch';
export {
  type CorvaleEligibility,
  resolveSourceGroup,
  useCorvaleEligibility,
  useTheatreEntryPortraitRendition,
} from './eligibility';
export {
  __resetTheatreEntryFormat,
  clearTheatreEntryFormat,
  peekTheatreEntryFormat,
  setPendingTheatreEntryFormat,
} from './entry-format';
export {
  __resetFeedTheatreAttribution,
  consumeFeedAttribution,
  type EntryGame,
  peekFeedEntryGame,
  setPendingFeedAttribution,
  useFeedItemTrackingId,
  useTheatreEntryGame,
} from './feed-attribution';
export {
  isMiniPlayerHeard,
  useIsInMiniPlayer,
  useReportMiniPlayerChannel,
  useReportMiniPlayerSound,
} from './mini-player-channel';
export { openTheatre } from './open-theatre';
export type { PreloadedGate } from './preloaded-gate';
export {
  PreloadedTheatreProvider,
  type PreloadedTracking,
  parsePreloadedChatHistory,
  parsePreloadedTheatre,
  usePreloadedChannel,
  usePreloadedTheatre,
  usePreloadReceivedAt,
} from './preloaded-theatre';
export { subscribeStreamEnds, useReportStreamEnd } from './stream-ends';
export {
  __resetTheatreSurfaceStore,
  acquireTheatreSurface,
  hasTheatreSurfaceBeenActive,
  isTheatreSurfaceActive,
  subscribeTheatreSurface,
  useTheatreSurfaceActive,
  useTheatreSurfaceLifecycle,
} from './theatre-surface';
