import { useMemo } from 'react';
import { useMaybeFlagBoolean } from '#app/platform';
import type { DropReward, DropRewardGroup, DropsCampaign } from './records';

export const TOP_SUPPORTER_FLAG = 'pemmaro_drops_top_supporter';

/** A group's reward for the top gifters, unless it has no winners or has expired. */
export function getVisibleLeaderboardReward(
  group: DropRewardGroup,
): { reward: DropReward; maxWinners: number } | null {
  const { reward, maxWinners = 0 } = group.leaderboardConfig ?? {};
  return reward && maxWinners >= 1 && group.self?.status !== 'EXPIRED' ? { reward, maxWinners } : null;
}

const NONE: readonly DropsCampaign[] = [];

/** The campaigns with a reward for top gifters. The flag is evaluated only when there is one. */
export function useTopSupporterCampaigns(campaigns: readonly DropsCampaign[]): readonly DropsCampaign[] {
  const candidates = useMemo(
    () => campaigns.filter(({ rewardGroups }) => rewardGroups?.some(getVisibleLeaderboardReward)),
    [campaigns],
  );
  const isOn = useMaybeFlagBoolean(TOP_SUPPORTER_FLAG, false, candidates.length > 0 ? undefined : false);
  return isOn ? candidates : NONE;
}
