export { FOLLOWING_OFFLINE_CELL_KEY, FollowingOfflineChannels } from './offline-channels';
export { useFollowedOffline } from './query';
export { useNearViewportFetchGate } from './use-fetch-gate';
export type { OfflineRefreshHandle } from './use-refresh-handle';
export { type OfflineFollowsWalkState, useOfflineFollowsWalkState } from './walk';
