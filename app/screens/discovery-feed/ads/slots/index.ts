export {
  inFeedDisplayAdClickAvailability,
  reportDisplayClick,
  reportDisplayImpression,
} from './display-events';
export { useAdScrollProximityDrop, useFeedAdSlotHandlers } from './handlers';
export { FeedAdStoreProvider, useFeedAdSlot, useFeedAdStoreApi } from './provider';
export { type FeedAdItem, type FeedAdSlot, type FeedAdStore, isAdFilled } from './store';
