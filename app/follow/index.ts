export {
  reportCategoryFollowCommitted,
  reportFollowCommitted,
  subscribeCategoryFollowChanges,
  subscribeFollowChanges,
} from './changes';
export { followRefusal } from './error-messages';
export { followedText } from './followed-text';
export { changeCategoryFollow, GAME_FOLLOW_STATE_QUERY } from './game-follow';
export { hostFollowChanges } from './host-changes';
export { createFollowReconciler } from './reconciler';
export { changeFollow } from './requests';
export { useIsFollowing } from './use-is-following';
export {
  buildFollowOptimisticResponse,
  buildUnfollowOptimisticResponse,
  isFollowing,
  USER_FOLLOW_STATE_QUERY,
} from './user-follow';
