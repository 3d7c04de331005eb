export { ActiveClipProgressBar } from './progress-bar';
export { ClipProgressProvider, useClipProgressPublisher, useClipScrubbingEnabled } from './provider';
export { type ClipMotion, ProgressTrack, useGlidingPosition } from './track';
