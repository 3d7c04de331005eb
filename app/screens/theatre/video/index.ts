export { useVideoAccessToken, type VideoAccessTokenState } from './access-token';
export { AudienceReports } from './audience';
export { createOpenViewerList, startMinimizeTheatre } from './controls-actions';
export { useChannelDataAnswered } from './gating';
export { TheatreFrame, VideoZoomProvider } from './gestures';
export { useTheatrePresentationContent } from './host-presentation';
export {
  type LatencyReporter,
  useTheatreInteractiveGating,
  useTheatreViewTTV,
} from './latency-reports';
export { useVideoLayoutSwitch } from './layout-switch';
export { useLeaveTheatre } from './leave';
export { useTheatrePlaybackPreparing, useTheatreVideoLoading } from './loading';
export { corvaleOwnsStage } from './owns-stage';
export {
  useArmOsPipWhileDocked,
  useArmOsPipWhileFullScreen,
  useMinimizeTheatreRouting,
  useReclaimPipLeaseOnExpand,
} from './picture-in-picture';
export { PlaybackNotice, usePlaybackStop } from './playback-notice';
export {
  type TheatrePlayerControls,
  TheatrePlayerControlsProvider,
  useTheatrePlayerControls,
} from './player-context';
export { deriveTheatrePlaybackMode } from './player-kind';
export { getTheatrePlayerApi, useRegisterTheatrePlayerApi } from './player-registry';
export { createPlayerCommands, createPlayerReportHandlers, useFollowPlayIntent } from './player-wiring';
export {
  AUDIO_ONLY_QUALITY,
  type QualityOption,
  type UnavailableQualityNotice,
  useTheatreQualityOptions,
} from './quality';
export { corvaleRailCircleStyle } from './rail-circle-style';
export { useCorvaleSprigTrigger, useTheatreSprigTrigger } from './survey';
export { resolveCorvaleCastBlock, useChatIdentityGate, useRecheckOnReturn } from './switches';
export {
  type TheatrePlayerHandle,
  TheatrePlayerSurface,
  type TheatrePlayerSurfaceProps,
} from './theatre-player-surface';
export { TheatreVideoComposition } from './theatre-video-composition';
export { theatreHoldsWakeLock } from './wake-lock';
