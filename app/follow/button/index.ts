export { useFollowChannelAction } from './channel-follow';
export { useFollowTracker } from './events';
export { FollowButton, type FollowButtonProps } from './follow-button';
export { ProfileFollowingIcon } from './following-icon';
export { UnfollowConfirmation, UnfollowConfirmCard } from './unfollow-confirmation';
export { type OverlayFollowOptions, useOverlayFollowAction } from './use-follow-press';
