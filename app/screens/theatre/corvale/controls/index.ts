export { CorvaleControlsOverlay } from './controls-overlay';
export { useCorvaleControlsStart } from './controls-start';
export { CorvaleTapLayer } from './tap-layer';
