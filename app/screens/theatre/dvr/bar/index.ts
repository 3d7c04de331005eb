export { DvrControls } from './controls';
export { BAR_HEIGHT, LINE_CENTER, TRACK_HEIGHT } from './geometry';
export { messages as dvrBarMessages } from './messages';
export { usePillStyle } from './pill-style';
export { lineFraction, scrubTargetForX, showsDvrChrome } from './scrub-math';
export { useDvrScrubbing } from './seek-preview';
export { DvrSeekPreviewLayer } from './seek-preview-layer';
export { DvrUnavailableBar } from './unavailable-bar';
