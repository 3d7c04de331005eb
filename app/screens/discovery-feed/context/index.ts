export type { FeedContainerProps } from './feed-context';
export {
  DualFormatArmContext,
  type FeedContainerContext,
  type FeedServices,
  FeedServicesProvider,
  FeedVisibleContext,
  useFeedServices,
  useFeedVisible,
  useLocationAtMount,
} from './feed-context';
export { createFollowMemory, type FollowMemory } from './follow-memory';
export { type FeedLinks, FeedLinksContext } from './links-context';
