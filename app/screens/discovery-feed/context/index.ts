export {
  DualFormatArmContext,
  type FeedContainerContext,
  type FeedServices,
  FeedServicesProvider,
  FeedVisibleContext,
  useFeedServices,
  useFeedVisible,
} from './feed-context';
