export {
  getCustomRewardErrorMessage,
  getInsufficientZibsMessage,
  getLateFailureMessage,
  getMessageErrorMessage,
  getOutOfStockKindMessage,
  getRequirementsChangedNotice,
  getUnlockEmoteErrorMessage,
  type RewardErrorText,
} from './errors';
export {
  channelNameOrFallback,
  getDefaultHeaderTitle,
  rewardDescription,
  rewardIneligibilityMessage,
} from './rewards';
