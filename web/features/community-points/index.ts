export {
  ChannelPointsContext,
  type ChannelPointsContextValue,
  ChannelPointsEventType,
  ChannelPointsProvider,
  type CommunityPointsAutomaticReward,
  type CommunityPointsCommunityGoal,
  type CommunityPointsCustomReward,
  channelPointsShouldOpenRewardCenter,
  RedemptionStatus,
  type Reward,
  rewardEventKey,
  rewardName,
  rewardPointsCost,
  rewardZibsCost,
  SUB_TIER_NUMBERS,
  summarizeReward,
} from './core';
export { CommunityPointsIcon, CustomImageSize } from './icon/points-icon';
export { RewardsLearnMoreCard } from './learn-more-card';
