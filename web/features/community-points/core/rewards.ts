import { formatMessage } from '#web/platform';
import type { CommunityPointsAutomaticReward, CommunityPointsCustomReward, RewardMap } from './query';

type PricedReward = CommunityPointsAutomaticReward | CommunityPointsCustomReward;

export interface RewardSummary {
  cost: number;
  name: string;
  isHighlighted: boolean;
  pricingType: string | null;
}

const AUTOMATIC_REWARD_NAMES = new Map([
  ['SEND_HIGHLIGHTED_MESSAGE', 'Highlight My Message'],
  ['SINGLE_MESSAGE_BYPASS_SUB_MODE', 'Send a Message in Sub-Only Mode'],
  ['CHOSEN_SUB_EMOTE_UNLOCK', 'Choose an Emote to Unlock'],
  ['RANDOM_SUB_EMOTE_UNLOCK', 'Unlock a Random Sub Emote'],
  ['CHOSEN_MODIFIED_SUB_EMOTE_UNLOCK', 'Modify a Single Emote'],
  ['SEND_ANIMATED_MESSAGE', 'Message Effects'],
  ['SEND_GIGANTIFIED_EMOTE', 'Gigantify an Emote'],
  ['CELEBRATION', 'On-Screen Celebration'],
]);

const isAutomatic = (reward: PricedReward) => reward.__typename === 'CommunityPointsAutomaticReward';

export const rewardName = (reward: PricedReward): string =>
  isAutomatic(reward)
    ? formatMessage(AUTOMATIC_REWARD_NAMES.get(reward.type) ?? 'Reward', { _: 'RewardName' })
    : reward.title;

export const rewardPointsCost = (reward: PricedReward): number =>
  isAutomatic(reward) ? (reward.cost ?? reward.defaultCost) : reward.cost;

export const rewardZibsCost = (reward: PricedReward): number =>
  reward.zibsCost ?? (isAutomatic(reward) ? reward.defaultZibsCost : null) ?? 0;

/** What a list shows of a reward or a goal. The cost is in Zibs where `pricingType` is "ZIBS", else in points. */
export function summarizeReward(rewardMap: RewardMap, rewardID: string): RewardSummary | undefined {
  const reward = Object.hasOwn(rewardMap, rewardID) ? rewardMap[rewardID] : undefined;
  if (!reward) return undefined;
  if (reward.__typename === 'CommunityPointsCommunityGoal') {
    return {
      cost: reward.smallContribution ?? 0,
      name: reward.title,
      isHighlighted: false,
      pricingType: null,
    };
  }
  return {
    cost: reward.pricingType === 'ZIBS' ? rewardZibsCost(reward) : rewardPointsCost(reward),
    name: rewardName(reward),
    isHighlighted: isAutomatic(reward) && reward.type === 'SEND_HIGHLIGHTED_MESSAGE',
    pricingType: reward.pricingType ?? null,
  };
}
