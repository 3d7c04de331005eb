import { CREATOR_LED_BADGE_CAMPAIGN_BRAND, type DropsCampaign } from '../../drops';
import { type LeaderboardEntry, type LeaderboardInteractionContext, toEntry, type UserItem } from '../boards';
import { CREATOR_BADGE_REWARDS_TERMS_URL } from './links';

const UNLOCK_RANKS = [1, 3, 5, 10] as const;

export type UnlockRank = (typeof UNLOCK_RANKS)[number];

/** A creator's campaign whose gifters down to `unlockRank` win a badge. */
export interface TopSupporterCampaign {
  campaignId: string;
  endsAt: string;
  termsUrl: string;
  unlockRank: UnlockRank;
  badgeName: string;
  badgeImageUrl: string;
  currentSubs: number;
}

export interface TopSupporterData {
  /** The gifters on the board, in rank order. */
  supporters: readonly UserItem[];
  campaign: TopSupporterCampaign;
  myPosition: UserItem | null;
}

export interface UnlockSlot {
  rank: number;
  supporter: UserItem | undefined;
}

export const toUnlockRank = (maxWinners: number | undefined): UnlockRank | null =>
  UNLOCK_RANKS.find((rank) => rank === maxWinners) ?? null;

export function selectTopSupporterCampaign(campaigns: readonly DropsCampaign[]): TopSupporterCampaign | null {
  for (const { id, brandName, endAt, rewardGroups } of campaigns) {
    if (brandName !== CREATOR_LED_BADGE_CAMPAIGN_BRAND) continue;
    const group = rewardGroups?.find(({ leaderboardConfig }) => leaderboardConfig?.reward);
    const reward = group?.leaderboardConfig?.reward;
    const unlockRank = toUnlockRank(group?.leaderboardConfig?.maxWinners);
    if (!reward || !unlockRank) continue;
    return {
      campaignId: id,
      endsAt: endAt,
      termsUrl: CREATOR_BADGE_REWARDS_TERMS_URL,
      unlockRank,
      badgeName: reward.name ?? '',
      badgeImageUrl: reward.thumbnailURL ?? '',
      currentSubs: group.self?.currentSubs ?? 0,
    };
  }
  return null;
}

export const getUnlockSlots = (supporters: readonly UserItem[], unlockRank: number): UnlockSlot[] =>
  Array.from({ length: unlockRank }, (_, index) => ({
    rank: index + 1,
    supporter: supporters.find(({ rank }) => rank === index + 1),
  }));

export const getRemainingSupporters = (supporters: readonly UserItem[], unlockRank: number): UserItem[] =>
  supporters.filter(({ rank }) => rank > unlockRank);

export const isUnlocked = (unlockRank: number, myPosition: UserItem | null): boolean =>
  myPosition !== null && myPosition.rank <= unlockRank;

/** The gifts that would put the viewer on the last place that wins the badge. Null if its holder isn't listed. */
export function getGiftsToUnlock(
  supporters: readonly UserItem[],
  unlockRank: number,
  ownScore: number,
  myPosition: UserItem | null,
): number | null {
  if (isUnlocked(unlockRank, myPosition)) return 0;
  const last = supporters.find(({ rank }) => rank === unlockRank);
  if (last) return Math.max(1, last.score - ownScore + 1);
  return [...supporters, myPosition].some((item) => item && item.rank > unlockRank) ? null : 1;
}

export const toLeaderboardEntry = (item: UserItem): LeaderboardEntry => toEntry('SUBGIFT', item);

export const topSupporterInteractionContext = (data: TopSupporterData): LeaderboardInteractionContext => ({
  boardType: 'SUBGIFT',
  timePeriod: 'ALLTIME',
  size: data.supporters.length,
  currentRank: data.myPosition?.rank ?? null,
});
