export { MutedLivePreview } from './muted-live-preview';
export { useViewerAutoplayDisabled } from './viewer-autoplay';
