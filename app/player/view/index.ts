export { CardVideo, type CardVideoProps } from './card-video';
export { type LiveContent, type PlayerContent, PlayerContentType } from './content';
export { DEFAULT_INTERACTIVITY_TIMEOUT_MS, usePlayerInteractivity } from './interactivity';
export type * from './native-view';
export { areViewsHeld, NativePlayerView } from './native-view';
export type { PlayerAPI } from './player-api';
export {
  extractPlayerErrorCode,
  isBlockingPlayerError,
  mayPlayerErrorPass,
  type PlayerErrorClassification,
  playerErrorClassificationTags,
  sanitizePlayerErrorMessage,
} from './player-error';
export { TrackedVideoPlayer } from './tracked-video-player';
export {
  isAirPlayBackendAvailable,
  type PlaybackError,
  type PlayerBehaviors,
  VideoPlayer,
  type VideoPlayerProps,
} from './video-player';
