export * from './corvale-layout';
export { setCorvaleDvrScrubbing, useCorvaleDvrScrubbing } from './corvale-scrub-store';
export {
  DEFAULT_DVR_GAP_SECONDS,
  DVR_HOLD_RATE,
  dvrA11yStepTarget,
  effectiveDvrPlaybackRate,
  hasCaughtUpToLive,
  isWithinDvrGap,
  useDvrGapSeconds,
} from './gap';
export { type DvrHoldHandlers, dvrScrubGesture, useDvrHoldGesture, useDvrHoldHandlers } from './hold';
export { dvrNativeSeekLanded, dvrSeeksLoadedArchive, dvrTargetFor, isLoadedDuration } from './seek-target';
export {
  formatPlaybackSpeed,
  PLAYBACK_SPEEDS,
  PlaybackSpeedEntryRow,
  PlaybackSpeedSubview,
  usePlaybackSpeedTitle,
} from './speeds';
export { useDvrStreamEndHandoff } from './stream-end-handoff';
export { trackDvrSeek, trackDvrSkipToLive } from './tracking';
export { type DvrUnavailableToast, dvrUnavailableReason, useDvrUnavailableToast } from './unavailable';
export { streamAgeSeconds, useLivePictureAge, useUptimeSeconds } from './uptime';
export { absoluteDvrOffset, dvrWindowOf } from './window';
