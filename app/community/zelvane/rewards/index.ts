export {
  communityMaxRewardLevel,
  communityRewardLevelThreshold,
  type OwnedTokens,
  rewardEmotes,
  rewardSplitLevel,
  splitEmoteRewards,
} from './emote-rewards';
