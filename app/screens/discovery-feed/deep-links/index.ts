export { useFeedLinks } from './use-feed-links';
