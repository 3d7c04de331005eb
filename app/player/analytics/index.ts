export { registerDetachedPipAnalyticsSink } from './detached-pip';
export { normalizePlayerErrorMessage, normalizePlayerErrorSource } from './error-text';
export {
  PLAYER_SIZE_MODE_UNKNOWN,
  type PlayerAnalyticsConfig,
  type PlayerPresentation,
} from './forwarded-properties';
export {
  buildNativeAnalyticsForwarder,
  CLIPS_MINUTE_WATCHED_EVENT,
  MINUTE_WATCHED_EVENT,
  PLAYER_STATE_UPDATE_EVENT,
} from './forwarder';
export { getBatteryPercent, getPowerStateSnapshot } from './power-state';
export {
  createNativePlayerAnalyticsSession,
  type NativePlayerAnalyticsSession,
  type PlayerAnalyticsSessionConfig,
} from './session';
export * from './tracking-store';
export {
  buildClipVideoEndProperties,
  buildVideoEndProperties,
  type ClipVideoEndValues,
  fireVideoEnd,
  useFeedVideoEndTracker,
  VIDEO_END_EVENT,
  type VideoEndValues,
} from './video-end';
export {
  type EffectivePlayback,
  type LifecyclePlaybackState,
  type PlaybackSource,
  resolveEffectivePlayback,
  UNRESOLVED_BROADCAST_ID,
  type VideoPlayPolicy,
} from './video-play-lifecycle';
export {
  type CompanionContext,
  emitCountedViewCompanionEvents,
  VIDEO_PLAY_PROPERTY_NAMES,
} from './video-play-properties';
export { withWatchMinuteObserver } from './watch-minute-observer';
