export { CorvaleControlsOverlay } from './controls-overlay';
export { useCorvaleControlsStart } from './controls-start';
export { CorvaleTapLayer } from './tap-layer';
export { CorvaleVideoLayoutSection } from './video-layout-section';
export { CorvaleViewModeBar } from './view-mode-bar';
