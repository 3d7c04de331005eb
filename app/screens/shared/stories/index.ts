export { markStoryWatched, useWatchedStories } from './watched';
