export { ChannelPointsContext, type ChannelPointsContextValue } from './context';
export { ChannelPointsProvider } from './provider';
export type {
  CommunityPointsAutomaticReward,
  CommunityPointsCommunityGoal,
  CommunityPointsCustomReward,
  PointsImage,
  Reward,
} from './query';
export { rewardName, rewardPointsCost, rewardZibsCost, summarizeReward } from './rewards';
export {
  ChannelPointsEventType,
  channelPointsShouldOpenRewardCenter,
  RedemptionStatus,
  rewardEventKey,
  SUB_TIER_NUMBERS,
} from './vocabulary';
