export { AspectRatioButton, useDisplayedAsset, usePreferredClipOrientation } from './aspect';
export { ClipFailure, ClipPlaybackIndicator, ClipSpeedIndicator } from './indicators';
export { ClipStage, PagedMediaStage } from './stage';
