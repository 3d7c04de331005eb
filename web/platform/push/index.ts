export { type CacheUpdateOptions, usePubsubCacheUpdater, withPubsubCacheUpdater } from './cache-updater';
export { type SubscriptionStatus, useLatestPubsubMessage } from './latest-message';
export { type PubsubListenerOptions, usePubsubListener } from './listener';
export { usePushedFact } from './pushed-fact';
export { readPushData } from './read-push-data';
export { type PubsubProps, type PubsubTopicEntry, withPubsub } from './with-pubsub';
