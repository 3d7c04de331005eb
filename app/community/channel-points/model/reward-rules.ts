import { toPhoneTime } from '#app/platform';
import { givenBy } from './automatic-rewards';
import type { RewardOption } from './reward-options';

/** A reward option, or any record with the fields that a rule reads. */
type Reward = Partial<RewardOption>;

export interface EligibilityContext {
  isUserSubscribed: boolean;
  isChannelSubsOnlyMode: boolean;
}

/** Whether the viewer meets each rule of a reward. A field is true when its rule doesn't block the viewer. */
export interface RewardEligibility {
  subOnlyReward: boolean;
  nonSubOnlyReward: boolean;
  subsModeRequiredReward: boolean;
}

export type IneligibilityReason = 'ALREADY_SUBBED' | 'NOT_SUBBED' | 'NOT_SUB_ONLY_MODE';
export type OutOfStockKind = 'paused' | 'user' | 'stream' | 'cooldown' | 'offline' | 'generic';

const isAutomatic = (reward: Reward): boolean => reward.kind === 'automatic';

export function isEligibleFor(reward: Reward, context: EligibilityContext): RewardEligibility {
  const { isUserSubscribed, isChannelSubsOnlyMode } = context;
  const automatic = isAutomatic(reward);
  return {
    subOnlyReward: automatic || !reward.isSubOnly || isUserSubscribed,
    nonSubOnlyReward: !(automatic && reward.isHiddenForSubs && isUserSubscribed),
    subsModeRequiredReward:
      !automatic || reward.automaticType !== 'SINGLE_MESSAGE_BYPASS_SUB_MODE' || isChannelSubsOnlyMode,
  };
}

export function rewardIneligibility(reward: Reward, context: EligibilityContext): IneligibilityReason | null {
  const eligibility = isEligibleFor(reward, context);
  if (!eligibility.nonSubOnlyReward) return 'ALREADY_SUBBED';
  if (!eligibility.subOnlyReward) return 'NOT_SUBBED';
  return eligibility.subsModeRequiredReward ? null : 'NOT_SUB_ONLY_MODE';
}

/** Whether a balance covers a cost. An unknown balance passes: the service decides. */
export const isAffordable = (balance: number | null | undefined, cost: number): boolean =>
  (balance ?? cost) >= cost;

export const isEmoteUnlockReward = (reward: Reward): boolean =>
  givenBy(reward) === 'random-emote' || givenBy(reward) === 'chosen-emote';

export const isRewardOnCooldown = (reward: Reward, now: number): boolean =>
  Boolean(reward.globalCooldownSetting?.isEnabled) &&
  toPhoneTime(Date.parse(reward.cooldownExpiresAt ?? '')) > now;

const hasReached = (count: number | null | undefined, limit: number | null): boolean =>
  typeof count === 'number' && typeof limit === 'number' && count >= limit;

export function isRewardOutOfStockForStream(
  reward: Pick<Reward, 'maxPerStreamSetting' | 'redemptionsRedeemedCurrentStream'>,
): boolean {
  const setting = reward.maxPerStreamSetting;
  return (
    setting?.isEnabled === true && hasReached(reward.redemptionsRedeemedCurrentStream, setting.maxPerStream)
  );
}

export function isRewardOutOfStockForUser(reward: Reward, userRedemptions: number): boolean {
  const setting = reward.maxPerUserPerStreamSetting;
  return setting?.isEnabled === true && hasReached(userRedemptions, setting.maxPerUserPerStream);
}

/** Why a reward can't be redeemed right now, or null. */
export function resolveOutOfStockKind(
  reward: Reward,
  userRedemptions: number,
  isLive: boolean,
  now: number,
  isLiveOnly = false,
): OutOfStockKind | null {
  if (!isAutomatic(reward) && reward.isPaused) return 'paused';
  if (isRewardOutOfStockForUser(reward, userRedemptions)) return 'user';
  if (isRewardOutOfStockForStream(reward)) return 'stream';
  if (isRewardOnCooldown(reward, now)) return 'cooldown';
  const needsStream =
    isLiveOnly || reward.maxPerStreamSetting?.isEnabled || reward.maxPerUserPerStreamSetting?.isEnabled;
  if (!isLive && needsStream) return 'offline';
  if (reward.isInStock !== false) return null;
  // The cached flag outlives a cooldown that has ended.
  return reward.globalCooldownSetting?.isEnabled && reward.cooldownExpiresAt ? null : 'generic';
}

/** Whether the broadcaster has changed what the viewer is about to redeem. */
export function rewardChanged(before: Reward, now: Reward): boolean {
  if (before.cost !== now.cost) return true;
  if (isAutomatic(before) || isAutomatic(now)) return false;
  return (
    before.title !== now.title ||
    (before.prompt ?? null) !== (now.prompt ?? null) ||
    Boolean(before.isUserInputRequired) !== Boolean(now.isUserInputRequired)
  );
}
