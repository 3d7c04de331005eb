export {
  type CategoryNavigation,
  type ChannelToOpen,
  PreviousTrackingIdContext,
  useCategoryNavigation,
} from './navigation';
export { type CategoryDetailState, type CategoryGame, useCategoryDetail } from './use-category-detail';
export { type GameFollowState, useGameFollow } from './use-game-follow';
export { useIsBlocked } from './use-is-blocked';
