export { ClipPagerContext } from './context';
export { ClipPagerFrame } from './frame';
