export { CardFollowButton } from './card-follow-button';
export { type CardChannel, FEED_SCREEN_NAME, useCardFollow } from './use-card-follow';
