export { rewardEventProps, rewardSpendProps, usePointsEvents } from './events';
export {
  buildRedeemCustomRewardInput,
  buildSendHighlightedMessageInput,
  buildSendSubsOnlyMessageInput,
  buildUnlockChosenEmoteInput,
  buildUnlockRandomEmoteInput,
} from './inputs';
export {
  CHANNEL_POINTS_REDEEM_CUSTOM_REWARD_MUTATION,
  EMOTE_UNLOCK_MUTATION_OPTIONS,
  isAlreadyCommitted,
  SEND_HIGHLIGHTED_CHAT_MESSAGE_MUTATION,
  SEND_SUBS_ONLY_MESSAGE_MUTATION,
  UNLOCK_CHOSEN_SUBSCRIBER_EMOTE_MUTATION,
  UNLOCK_MODIFIED_SUBSCRIBER_EMOTE_MUTATION,
  UNLOCK_RANDOM_SUBSCRIBER_EMOTE_MUTATION,
} from './mutations';
export { type TypedText, usePointsSpend } from './points-spend';
