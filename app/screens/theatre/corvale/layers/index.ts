export { CorvaleSheets } from '../sheets/host';
export { CorvaleStageLayers } from './stage-layers';
export { CorvaleVideoLayer } from './video-layer';
