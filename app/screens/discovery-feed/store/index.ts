export type * from './dependencies';
export type { FeedRefreshOptions } from './loading';
export { mergeFeedEdges } from './merge';
export * from './provider';
export * from './session';
export * from './store';
export * from './use-feed-store-deps';
export * from './views';
