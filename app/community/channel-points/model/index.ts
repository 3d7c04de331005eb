export { type AutomaticRewardType, givenBy } from './automatic-rewards';
export { buildEarnRateRows, type EarnRateLabels, type EarnRateRow } from './earn-rates';
export type { PointsAnimation } from './points-animation';
export {
  CHANNEL_POINTS_MUTATION_OPTIONS,
  CHAT_CHANNEL_POINTS_QUERY,
  type ChannelPointsAnswer,
  CLAIM_COMMUNITY_POINTS_MUTATION,
  type CommunityGoal,
  channelPointsVariables,
  updateCachedChannelPoints,
} from './query';
export {
  type AutomaticRewardNames,
  buildPowerUpOptions,
  buildPowerUpOptionsFromSettings,
  buildRewardOptions,
  buildRewardOptionsFromSettings,
  buildRewardSnapshotMap,
  isPowerUp,
  type RewardOption,
  type RewardSnapshot,
} from './reward-options';
export {
  type EligibilityContext,
  type IneligibilityReason,
  isAffordable,
  isEmoteUnlockReward,
  isRewardOnCooldown,
  type OutOfStockKind,
  resolveOutOfStockKind,
  rewardChanged,
  rewardIneligibility,
} from './reward-rules';
export {
  getAvailableClaimID,
  getEarnMultiplier,
  getPointsBalance,
  getPointsImageURL,
  getPointsName,
  getPointsSettings,
  getViewerPoints,
  selectActiveCommunityGoals,
  selectUserRedemptionCountsFromArray,
  sumMultipliers,
} from './selectors';
export {
  applyChannelPointsRewardUpdate,
  applyChannelPointsSettingsUpdate,
  applyCommunityGoalUpdate,
  applyRewardCooldownIsInStock,
} from './settings-folds';
export { applyClaimEnd, applyClaimOffer, applyPointsBalance } from './viewer-folds';
