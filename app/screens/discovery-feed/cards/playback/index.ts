export { CardPlayer } from './card-player';
export { CardPoster } from './card-poster';
export { useDualFormatArm } from './flags';
export { clipMedia, pickClipSourceUrl, streamMedia, vodMedia } from './media';
export type { CardView, ClipEnd } from './use-card-analytics';
export { useLiveContent } from './use-live-content';
