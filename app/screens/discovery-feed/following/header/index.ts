export { FollowingLiveHeader } from './live-header';
export { type FollowingSort, useFollowingSort } from './sort';
