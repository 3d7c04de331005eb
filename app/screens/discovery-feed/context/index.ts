export type { FeedContainerProps } from './feed-context';
export {
  DualFormatArmContext,
  type FeedContainerContext,
  type FeedServices,
  FeedServicesProvider,
  FeedVisibleContext,
  useFeedServices,
  useFeedVisible,
} from './feed-context';
export { createFollowMemory } from './follow-memory';
export { type FeedLinks, FeedLinksContext } from './links-context';
