export {
  type BannerGoal,
  type CreatorGoalBannerState,
  isCheerGoal,
  isMonetizationGoal,
  useCreatorGoalBanner,
} from './creator-goals';
export { type GiftBadgeProgress, useGiftBadgeProgress } from './gift-badge';
export { progressFraction } from './progress';
export { useVelparGoal, type VelparGoal } from './velpar';
