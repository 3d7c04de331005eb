export { VideoShelfHeader } from './shelf-header';
export { CategoryVideoCard, SHELF_VIDEO_CARD_WIDTH, type VideoCardNode } from './video-card';
export { type ListedVideoType, videoTypeTitles } from './video-types';
