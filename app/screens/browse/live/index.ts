export { LiveChannelsTab } from './live-channels-tab';
export { type CategoryStreams, useCategoryStreams } from './use-category-streams';
