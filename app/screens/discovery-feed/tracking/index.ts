export {
  FEED_FOLLOWING_AVAILABILITY_NAME,
  resolveFollowingAvailability,
  resolveVerticalFeedAvailability,
  useFeedAvailability,
  verticalFeedAvailabilityName,
} from './availability';
export type { FeedItemTracking, FeedTrackingInputs } from './item-tracking';
export { useFeedColdLoadMarks, useFeedLatencyBoundary } from './latency';
export { FEED_PAGE_NAME, FeedPageviews } from './page-views';
export {
  createFeedInteractionReporter,
  type FeedInteractionReporter,
  NOOP_FEED_REPORTER,
} from './reporter';
export { useFeedSwitchLocation } from './switch-location';
export { type FeedWaits, useFreeScrollCwt } from './use-free-scroll-cwt';
export { useFeedItemTracking } from './use-item-tracking';
export { type SwipeCwtTracker, useSwipeCwt } from './use-swipe-cwt';
