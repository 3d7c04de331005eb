export { NoVideos } from './no-videos';
export { useVideoPages } from './use-video-pages';
export { VideosTab } from './videos-tab';
