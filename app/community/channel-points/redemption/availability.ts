import { useIntl } from 'react-intl';
import { useTimeoutCountdown } from '#app/components';
import { clock, toPhoneTime } from '#app/platform';
import { useChannel } from '#app/theatre-session';
import {
  type EligibilityContext,
  isEmoteUnlockReward,
  type OutOfStockKind,
  type RewardOption,
  resolveOutOfStockKind,
  rewardIneligibility,
} from '../model';
import { channelNameOrFallback, getOutOfStockKindMessage, rewardIneligibilityMessage } from '../texts';

export const cooldownEndOf = ({
  cooldownExpiresAt,
}: Pick<RewardOption, 'cooldownExpiresAt'>): number | null =>
  toPhoneTime(Date.parse(cooldownExpiresAt ?? '')) || null;

/** What keeps the viewer from redeeming a reward. */
export interface RewardObstacle {
  /** Missing if the reward isn't for this viewer. */
  kind?: OutOfStockKind;
  message: string;
}

/**
 * Why a reward can't be redeemed now, for as long as the viewer has it open. Re-renders each second of a cooldown. A removed
 * reward is out of stock.
 */
export function useRewardAvailability(
  reward: RewardOption | undefined,
  userRedemptions: number,
  eligibility: EligibilityContext,
) {
  const intl = useIntl();
  const { isLive, displayName } = useChannel();
  const { secondsRemaining, elapsed } = useTimeoutCountdown(reward ? cooldownEndOf(reward) : null);
  const reason = reward && rewardIneligibility(reward, eligibility);
  const kind = reward
    ? resolveOutOfStockKind(reward, userRedemptions, isLive, clock().now())
    : ('generic' as const);
  let obstacle: RewardObstacle | null = kind && { kind, message: getOutOfStockKindMessage(intl, kind) };
  if (reason) {
    const name = channelNameOrFallback(intl, displayName);
    const isEmoteReward = isEmoteUnlockReward(reward);
    obstacle = { message: rewardIneligibilityMessage(intl, reason, name, { isEmoteReward }) };
  }
  return { obstacle, cooldownSeconds: secondsRemaining, hasCooledDown: elapsed };
}
