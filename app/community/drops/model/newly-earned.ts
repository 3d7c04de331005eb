import { daysForGroup, isDayDone } from './daily-drops';
import {
  groupsById,
  groupsOf,
  hasInGameReward,
  isRewardGroupEarned,
  isSettledStatus,
  rewardsOf,
} from './groups';
import type { DropReward, DropRewardGroup, DropsCampaign } from './records';

export interface NewlyEarnedReward {
  /** Identifies one reward, separately for each time that it is earned. */
  id: string;
  campaignID: string;
  rewardGroupID: string;
  reward: DropReward;
}

/** How many times each reward group has paid out, by its id. */
export type EarnedSnapshot = ReadonlyMap<string, number>;

function paysDaily({ progressCriteria }: DropRewardGroup): boolean {
  const repeats = progressCriteria?.repeatableConfig;
  return (repeats?.repeatableTimes ?? 0) > 1 && !repeats?.shouldCompleteAllRepeatsToEarn;
}

function timesEarned(group: DropRewardGroup, campaign: DropsCampaign): number {
  if (paysDaily(group)) return daysForGroup(group, campaign).filter(isDayDone).length;
  const status = group.self?.status;
  return Number(status === 'CLAIMED' || status === 'FULFILLED' || isRewardGroupEarned(group));
}

/** Compares campaigns with the last snapshot. A group that the snapshot lacks reports nothing. */
export function detectNewlyEarned(campaigns: readonly DropsCampaign[], previous: EarnedSnapshot) {
  const snapshot = new Map(previous);
  const earned: NewlyEarnedReward[] = [];
  for (const campaign of campaigns) {
    for (const group of groupsOf(campaign)) {
      const times = timesEarned(group, campaign);
      const before = previous.get(group.id) ?? times;
      // The count never falls, or a late response would have a reward announced twice.
      snapshot.set(group.id, Math.max(before, times));
      if (times <= before) continue;
      const all = rewardsOf(group);
      const rewards = paysDaily(group) ? [all[times - 1] ?? all[0] ?? []].flat() : all;
      for (const reward of rewards) {
        earned.push({
          id: `${group.id}:${times}:${reward.id}`,
          campaignID: campaign.id,
          rewardGroupID: group.id,
          reward,
        });
      }
    }
  }
  return { snapshot, earned };
}

/** The rewards among these that the viewer has claimed by hand. */
export function claimedOf(earned: readonly NewlyEarnedReward[], campaigns: readonly DropsCampaign[]) {
  const groups = groupsById(campaigns);
  return earned.filter(({ rewardGroupID }) => {
    const group = groups.get(rewardGroupID);
    return group && hasInGameReward(group) && isSettledStatus(group.self?.status);
  });
}
