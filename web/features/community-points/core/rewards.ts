/*
 * Gives rewards and goals a display name and a price. `summarizeReward` looks an id up in the
 * context's `rewardMap`, handles goals itself and leaves the other kinds to the name and cost
 * helpers. Automatic rewards have no title and may lack a cost of their own, so they use a
 * built-in name and a default cost.
 */
import { formatMessage } from '#web/platform';
import type { CommunityPointsAutomaticReward, CommunityPointsCustomReward, RewardMap } from './query';

type PricedReward = CommunityPointsAutomaticReward | CommunityPointsCustomReward;

export interface RewardSummary {
  cost: number;
  name: string;
  isHighlighted: boolean;
  pricingType: string | null;
}

const OWNER = { _: 'RewardName' };

/**
 * The values are functions so that each name is formatted when it is asked for, not once when the
 * module loads.
 */
const AUTOMATIC_REWARD_NAMES = new Map([
  ['SEND_HIGHLIGHTED_MESSAGE', () => formatMessage('Highlight My Message', OWNER)],
  ['SINGLE_MESSAGE_BYPASS_SUB_MODE', () => formatMessage('Send a Message in Sub-Only Mode', OWNER)],
  ['CHOSEN_SUB_EMOTE_UNLOCK', () => formatMessage('Choose an Emote to Unlock', OWNER)],
  ['RANDOM_SUB_EMOTE_UNLOCK', () => formatMessage('Unlock a Random Sub Emote', OWNER)],
  ['CHOSEN_MODIFIED_SUB_EMOTE_UNLOCK', () => formatMessage('Modify a Single Emote', OWNER)],
  ['SEND_ANIMATED_MESSAGE', () => formatMessage('Message Effects', OWNER)],
  ['SEND_GIGANTIFIED_EMOTE', () => formatMessage('Gigantify an Emote', OWNER)],
  ['CELEBRATION', () => formatMessage('On-Screen Celebration', OWNER)],
]);

/**
 * TypeScript infers a type guard from this comparison, and the helpers below rely on it to read
 * `type` or `title`.
 */
const isAutomatic = (reward: PricedReward) => reward.__typename === 'CommunityPointsAutomaticReward';

/**
 * An automatic reward whose type is not in the map gets the generic name.
 */
export const rewardName = (reward: PricedReward): string =>
  isAutomatic(reward)
    ? (AUTOMATIC_REWARD_NAMES.get(reward.type)?.() ?? formatMessage('Reward', OWNER))
    : reward.title;

export const rewardPointsCost = (reward: PricedReward): number =>
  isAutomatic(reward) ? (reward.cost ?? reward.defaultCost) : reward.cost;

/**
 * With no Zibs cost, an automatic reward falls back to its default, say 75, and a custom one to 0.
 * An explicit 0 is kept, because `??` skips only null and undefined.
 */
export const rewardZibsCost = (reward: PricedReward): number =>
  reward.zibsCost ?? (isAutomatic(reward) ? reward.defaultZibsCost : null) ?? 0;

/** What a list shows of a reward or a goal. The cost is in Zibs where `pricingType` is "ZIBS", else in points. */
export function summarizeReward(rewardMap: RewardMap, rewardID: string): RewardSummary | undefined {
  // The own-key check keeps ids such as "constructor" from finding members inherited from
  // `Object.prototype`.
  const reward = Object.hasOwn(rewardMap, rewardID) ? rewardMap[rewardID] : undefined;
  if (!reward) return undefined;
  // Goals are dealt with first, which leaves only the types that the pricing helpers accept. The
  // smallest contribution stands as a goal's cost.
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
