import { useTimeoutCountdown } from '#app/components';
import { clock } from '#app/platform';
import { type OutOfStockKind, type RewardOption, resolveOutOfStockKind } from '../model';

export const cooldownEndOf = ({
  cooldownExpiresAt,
}: Pick<RewardOption, 'cooldownExpiresAt'>): number | null => Date.parse(cooldownExpiresAt ?? '') || null;

/** Why a reward can't be redeemed now. Re-renders each second of a cooldown. A removed reward is out of stock. */
export function useRewardAvailability(
  reward: RewardOption | undefined,
  userRedemptions: number,
  isLive: boolean,
) {
  const { secondsRemaining, elapsed } = useTimeoutCountdown(reward ? cooldownEndOf(reward) : null);
  const kind: OutOfStockKind | null = reward
    ? resolveOutOfStockKind(reward, userRedemptions, isLive, clock().now())
    : 'generic';
  return { kind, cooldownSeconds: secondsRemaining, hasCooledDown: elapsed };
}
