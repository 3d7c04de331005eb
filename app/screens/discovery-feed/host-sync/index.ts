export { FeedBlockedSync } from './blocked-sync';
export { FeedCrashStateBridge } from './crash-state';
export { FeedPrompts } from './feed-prompts';
export { FeedSoundSync } from './feed-sound';
export { unmuteFeedForThisRun } from './mute';
export { StoreReviewOutcomeBridge } from './store-review';
