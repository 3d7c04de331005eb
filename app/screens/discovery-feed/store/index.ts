export type { FeedRequestTrackRecord, FeedStoreDeps } from './dependencies';
export type { FeedRefreshOptions } from './loading';
export { mergeFeedEdges } from './merge';
export { FeedStoreProvider, useFeedSelector, useFeedStoreApi } from './provider';
export { useShownRecapCards } from './recap-cards';
export {
  EMPTY_EDGES,
  type FeedSession,
  type FeedStoreTab,
  feedKey,
  hiddenChannelId,
  itemIdOf,
  linkedClipSlug,
  type SeatedEdge,
  sessionId,
} from './session';
export { createFeedStore, type FeedInitialEntry, type FeedStore, type FeedStoreState } from './store';
export { useFeedFact } from './use-feed-fact';
export { DEEP_LINKED_CLIP_QUERY, useFeedStoreDeps } from './use-feed-store-deps';
export {
  type FeedSessionView,
  loadedFromCategory,
  projectFeedState,
  selectClipsSession,
  selectLiveSession,
  selectSessionView,
  sessionOfTab,
} from './views';
