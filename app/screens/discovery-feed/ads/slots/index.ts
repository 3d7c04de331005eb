export { FeedAdStoreProvider, useFeedAdSlot, useFeedAdStoreApi, useFeedAdStoreApiOptional } from './provider';
export { type FeedAdItem, type FeedAdSlot, type FeedAdStore, isAdFilled } from './store';
