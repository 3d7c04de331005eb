import type { DropReward, DropRewardGroup, DropsCampaign } from './records';

/** The one track whose groups are daily drops and not evolutions. */
export const PARTNER_BALLS_TRACK_ID = 'balls#9ff135eb-d0c5-404f-8e37-bffbdcf15436';

export const groupsOf = (campaign: DropsCampaign) => campaign.rewardGroups ?? [];
export const rewardsOf = (group: DropRewardGroup) => group.rewards ?? [];

export const isPoolReward = (reward: DropReward | null | undefined): boolean =>
  reward?.distributionType === 'POOL';

const isInGameReward = (reward: DropReward) => reward.distributionType === 'DIRECT_ENTITLEMENT';

/** Whether a group has an in-game item. Viewers claim those by hand; the service grants all other rewards. */
export const hasInGameReward = (group: DropRewardGroup): boolean => rewardsOf(group).some(isInGameReward);

export const rewardNeedsAccountLink = (reward: DropReward): boolean =>
  isInGameReward(reward) && reward.isAccountConnected === false && !!reward.accountLinkURL;

/** Where the viewer must link a game account before claiming the group, if anywhere. */
export const accountLinkURLOf = (group: DropRewardGroup | undefined): string | undefined =>
  group?.rewards?.find(rewardNeedsAccountLink)?.accountLinkURL ?? undefined;

export const isSettledStatus = (status: string | null | undefined): boolean =>
  status === 'CLAIMED' || status === 'FULFILLED' || status === 'EXPIRED';

export function isRewardGroupEarned({ self, progressCriteria }: DropRewardGroup): boolean {
  const repeats = progressCriteria?.repeatableConfig;
  const needed = repeats?.shouldCompleteAllRepeatsToEarn ? (repeats.repeatableTimes ?? 0) : 0;
  return self?.status === 'CLAIMABLE' && (needed <= 1 || (self.grantCount ?? 0) >= needed);
}

/** Whether nothing is left for the viewer to do. */
export const isRewardGroupCompleted = (group: DropRewardGroup): boolean =>
  isSettledStatus(group.self?.status) || (!hasInGameReward(group) && isRewardGroupEarned(group));

export function isRewardGroupActive(group: DropRewardGroup): boolean {
  const status = group.self?.status;
  return !status || status === 'IN_PROGRESS' || (status === 'CLAIMABLE' && hasInGameReward(group));
}

export const isDailyViewGroup = ({ progressCriteria: criteria }: DropRewardGroup): boolean =>
  criteria?.requirementType === 'WATCH' &&
  ((criteria.repeatableConfig?.repeatableTimes ?? 0) > 1 || criteria.isRepeatable === true);

export const isEvolutionGroup = ({ track }: DropRewardGroup): boolean =>
  !!track && track !== PARTNER_BALLS_TRACK_ID;

/** Whether a group can progress: some groups must be unlocked by the viewer first. */
export const canProgress = (group: DropRewardGroup): boolean =>
  group.progressCriteria?.isAutoProgressable !== false || !!group.self;

/** Whether what the viewer does in a channel counts towards a group. Many campaigns run in several channels, or in all. */
export function countsIn({ progressCriteria }: DropRewardGroup, channelId: string): boolean {
  const channels = progressCriteria?.channels ?? [];
  return channels.length === 0 || channels.some(({ id }) => id === channelId);
}

/** A group's progress in the unit of its requirement: subs, memberships or minutes. */
export function progressOf({ self, progressCriteria }: DropRewardGroup) {
  const wanted = progressCriteria?.requirements;
  switch (progressCriteria?.requirementType) {
    case 'SUB':
      return { current: self?.currentSubs ?? 0, required: wanted?.subs ?? 0 };
    case 'NIMBO':
      return { current: self?.currentNimboSubs ?? 0, required: wanted?.nimboSubs ?? 0 };
    default:
      return { current: self?.currentMinutesWatched ?? 0, required: wanted?.minutesWatched ?? 0 };
  }
}

/** All reward groups by id. Of two groups with one id, the later wins. */
export const groupsById = (campaigns: readonly DropsCampaign[]): Map<string, DropRewardGroup> =>
  new Map(campaigns.flatMap(groupsOf).map((group) => [group.id, group]));

export type StatusLookup = ReadonlyMap<string, string | undefined>;

/** The viewer's status by reward group id. */
export const statusLookup = (campaigns: readonly DropsCampaign[]): StatusLookup =>
  new Map(campaigns.flatMap(groupsOf).map(({ id, self }) => [id, self?.status ?? undefined]));
