export { UncoverFeedForLinks } from './uncover-feed';
export type { OpeningLink } from './use-feed-deep-link';
export { useFeedLinks } from './use-feed-links';
