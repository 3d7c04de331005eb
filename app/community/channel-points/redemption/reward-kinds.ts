import { givenBy, isPowerUp, type RewardOption } from '../model';
import type { Currency } from '../reward-center';

export const isSubsOnlyBypass = (reward: RewardOption): boolean =>
  reward.automaticType === 'SINGLE_MESSAGE_BYPASS_SUB_MODE';

export const isMessageReward = (reward: RewardOption): boolean => givenBy(reward) === 'message';

export const isRandomEmoteUnlock = (reward: RewardOption): boolean => givenBy(reward) === 'random-emote';

/** The viewer's balances, each null until it is known, and how the channel presents its points. */
export interface Balances {
  pointsBalance: number | null;
  zibsBalance: number | null;
  pointsName: string;
  pointsImageURL: string | null;
}

/** A reward's cost, and the balance that pays for it. */
export function priceOf(
  reward: RewardOption,
  { pointsBalance, zibsBalance }: Pick<Balances, 'pointsBalance' | 'zibsBalance'>,
): { currency: Currency; cost: number; balance: number | null } {
  return isPowerUp(reward)
    ? { currency: 'zibs', cost: zibsCostOf(reward), balance: zibsBalance }
    : { currency: 'points', cost: reward.cost, balance: pointsBalance };
}

export const zibsCostOf = (reward: RewardOption): number => reward.zibsCost ?? reward.cost;
