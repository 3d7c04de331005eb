export {
  clearFollowEdge,
  followUserCacheUpdate,
  revokeFollowerEmoteSets,
  unfollowUserCacheUpdate,
  writeDisableNotifications,
  writeFollowEdge,
  writeNotificationSetting,
  writeNotificationsEnabled,
} from './cache-writers';
export {
  reportCategoryFollowCommitted,
  reportFollowCommitted,
  subscribeCategoryFollowChanges,
  subscribeFollowChanges,
} from './changes';
export { followErrorMessage, formatFollowErrorMessage } from './error-messages';
export {
  buildFollowGameOptimisticResponse,
  buildUnfollowGameOptimisticResponse,
  FOLLOW_GAME_MUTATION,
  GAME_FOLLOW_STATE_QUERY,
  UNFOLLOW_GAME_MUTATION,
  unfollowGameCacheUpdate,
} from './game-follow';
export { hostFollowChanges } from './host-changes';
export { notificationLevel } from './notifications/level';
export {
  buildSetFollowNotificationsOptimisticResponse,
  SET_FOLLOW_NOTIFICATIONS_MUTATION,
  SET_LIVE_NOTIFICATIONS_ENROLLMENT_MUTATION,
} from './notifications/operations';
export { applyNotificationTransition } from './notifications/transition';
export { createFollowReconciler, type FollowChange } from './reconciler';
export { followUser, unfollowUser } from './requests';
export {
  buildFollowOptimisticResponse,
  buildUnfollowOptimisticResponse,
  FOLLOW_EDGE_NOTIFICATION_SETTINGS_FRAGMENT,
  FOLLOW_USER_MUTATION,
  isFollowing,
  UNFOLLOW_USER_MUTATION,
  USER_FOLLOW_STATE_QUERY,
} from './user-follow';
