export { NoVideos } from './no-videos';
export { VideosTab } from './videos-tab';
