export {
  type FeedNavigation,
  FOLLOWING_MEDIUM,
  FOLLOWING_PAGE,
  type NavigationKind,
  useFeedNavigation,
  useFeedNavOrigin,
} from './feed-navigation';
export { type FeedTab, useFeedTabs } from './feed-tabs';
