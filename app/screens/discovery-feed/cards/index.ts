export { FeedFollowButton, followMessages, useFollowLoginGate } from './follow-button';
export { buildFeedFollowEventProps } from './follow-events';
export {
  BroadcasterName,
  FeedLiveAvatar,
  FeedPlayOverlay,
  LiveBadge,
  StreamLoadingSpinner,
  StreamThumbnailPlaceholder,
} from './live-overlays';
export { FeedMuteButton } from './mute-button';
export { type FollowOptions, useFollow, useSyncFollowOnFeedVisible } from './use-follow';
