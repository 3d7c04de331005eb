export { CorvaleStageLayers, type CorvaleStageLayersProps } from './stage-layers';
export { CorvaleVideoLayer } from './video-layer';
