export {
  buildVodSeekEventProperties,
  clampSeekTarget,
  seekBackTarget,
  seekForwardTarget,
  type VodSeekSource,
} from './seek';
export { CorvaleVodControls, type CorvaleVodControlsProps } from './vod-controls';
