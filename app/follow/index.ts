export * from './cache-writers';
export * from './error-messages';
export * from './game-follow';
export { hostFollowChanges } from './host-changes';
export * from './reconciler';
export {
  buildFollowOptimisticResponse,
  buildUnfollowOptimisticResponse,
  FOLLOW_EDGE_NOTIFICATION_SETTINGS_FRAGMENT,
  FOLLOW_USER_MUTATION,
  isFollowing,
  UNFOLLOW_USER_MUTATION,
  USER_FOLLOW_STATE_QUERY,
} from './user-follow';
