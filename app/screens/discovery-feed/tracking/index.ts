export {
  FEED_FOLLOWING_AVAILABILITY_NAME,
  resolveFollowingAvailability,
  resolveVerticalFeedAvailability,
  useFeedAvailability,
  verticalFeedAvailabilityName,
} from './availability';
export type { FeedItemTracking, FeedTrackingInputs } from './item-tracking';
export {
  createFeedInteractionReporter,
  type FeedInteractionReporter,
  NOOP_FEED_REPORTER,
} from './reporter';
export { useFeedItemTracking } from './use-item-tracking';
