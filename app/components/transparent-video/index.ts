export { FallbackStill } from './fallback-still';
export { isHostComponentRegistered, type TransparentVideoHostProps } from './host-view';
export {
  TransparentVideo,
  type TransparentVideoProps,
  type TransparentVideoSource,
} from './transparent-video';
