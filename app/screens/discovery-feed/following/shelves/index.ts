export { FollowingCategories } from './categories';
export { FollowingContinueWatching } from './continue-watching';
export type { FollowingVod } from './fragments';
