export { DvrControls } from './controls';
export { LINE_CENTER, TRACK_HEIGHT } from './geometry';
export { usePillStyle } from './pill-style';
export { showsDvrChrome } from './scrub-math';
export { useDvrScrubbing } from './seek-preview';
export { DvrSeekPreviewLayer } from './seek-preview-layer';
export { DvrUnavailableBar } from './unavailable-bar';
