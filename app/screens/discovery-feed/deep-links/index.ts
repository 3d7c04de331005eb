export { UncoverFeedForLinks } from './uncover-feed';
export { useFeedLinks } from './use-feed-links';
