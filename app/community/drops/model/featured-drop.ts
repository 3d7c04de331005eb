/*
 * Chooses the one drop to highlight and describes it for display. `selectFeaturedDrop` ranks the
 * groups of the campaigns that weren't dismissed, keeps the best group of each, and then orders
 * the campaigns by that rank and by locality. Display campaigns say what can be shown, `statuses`
 * what can be claimed, and session campaigns bring the viewer's progress; they are joined by group
 * and campaign ids, which must therefore match. If no group qualifies, the campaign in
 * `selectTrackCampaignID` can be returned without one.
 */
import {
  type CampaignRequirements,
  campaignLocalityRank,
  campaignRequirements,
  dropsProgressPercentAway,
} from './campaigns';
import {
  canProgress,
  countsIn,
  groupsById,
  groupsOf,
  hasInGameReward,
  isDailyViewGroup,
  isPoolReward,
  isRewardGroupCompleted,
  isSettledStatus,
  rewardsOf,
  type StatusLookup,
} from './groups';
import type { DropCategory, DropRewardGroup, DropsCampaign } from './records';
import { getVisibleLeaderboardReward } from './top-supporter-campaigns';

export interface FeaturedDrop {
  campaignID: string;
  brandName: string;
  /**
   * Null exactly when `needsTrackSelection` is set.
   */
  rewardGroupID: string | null;
  requirementType: 'WATCH' | 'SUB' | 'NIMBO';
  requirements: CampaignRequirements;
  progressPercentAway: number;
  rewardName: string;
  iconURL: string;
  categories: readonly DropCategory[];
  isClaimable: boolean;
  isPoolReward: boolean;
  isPermanentlyDismissible: boolean;
  /** How many other rewards are waiting, in all campaigns. */
  moreCount: number;
  endDate: string;
  /** True if no group could be featured, and the viewer has yet to pick a lane in this campaign. */
  needsTrackSelection?: true;
}

export interface FeaturedDropOptions {
  /** The campaigns with the viewer's progress. Default: the display campaigns. */
  sessionCampaigns?: readonly DropsCampaign[];
  topSupporterCampaigns?: readonly DropsCampaign[];
  /**
   * Only a result of false blocks a group, so leaving this out blocks nothing.
   */
  canFeature?(rewardGroupID: string): boolean;
  /**
   * Daily drops outside this set aren't featured; without a set they all may be.
   */
  activeDailyDropIDs?: ReadonlySet<string>;
  /** The channel that the viewer watches. What only counts in others is featured once it can be claimed. */
  channelId?: string;
  selectTrackCampaignID?: string;
}

/** The order in which drops are featured: lower ranks come first. */
const Rank = { Claimable: 0, Sub: 1, Daily: 2, Other: 3, None: 4 } as const;

/**
 * Breaks ties between groups of equal rank within a campaign. Minutes and subs are compared as
 * plain numbers.
 */
function amountOf({ progressCriteria }: DropRewardGroup): number {
  return progressCriteria?.requirements?.minutesWatched ?? progressCriteria?.requirements?.subs ?? 0;
}

/**
 * Counts rewards, not groups, for the session campaigns: a group with three rewards adds 3. A top
 * supporter group adds 1 if it has a visible reward.
 */
function countWaitingRewards(session: readonly DropsCampaign[], topSupporter: readonly DropsCampaign[]) {
  const open = session
    .flatMap(groupsOf)
    .filter((group) => !isRewardGroupCompleted(group) && canProgress(group));
  return (
    open.flatMap(rewardsOf).length + topSupporter.flatMap(groupsOf).filter(getVisibleLeaderboardReward).length
  );
}

/** The one drop that the highlight and the events bar show. */
export function selectFeaturedDrop(
  displayCampaigns: readonly DropsCampaign[],
  statuses: StatusLookup,
  options: FeaturedDropOptions = {},
): FeaturedDrop | null {
  const { sessionCampaigns = displayCampaigns, topSupporterCampaigns = [] } = options;
  // `every` is true for an empty list, so campaigns without groups end here as well.
  if (displayCampaigns.flatMap(groupsOf).every(({ id }) => isSettledStatus(statuses.get(id)))) return null;

  const sessionGroups = groupsById(sessionCampaigns);
  const countsHere = (group: DropRewardGroup) => !options.channelId || countsIn(group, options.channelId);
  // The order of the checks matters, as the first match decides. Lower numbers win in the sort
  // below.
  function rankOf(group: DropRewardGroup): number {
    const own = sessionGroups.get(group.id);
    if ((own && isRewardGroupCompleted(own)) || options.canFeature?.(group.id) === false) return Rank.None;
    // Comes before the channel check, so that an item earned in another channel can still be
    // claimed from here.
    if (statuses.get(group.id) === 'CLAIMABLE' && hasInGameReward(group)) return Rank.Claimable;
    if (!countsHere(group)) return Rank.None;
    if (group.progressCriteria?.requirementType === 'SUB') return Rank.Sub;
    if (!isDailyViewGroup(group)) return Rank.Other;
    return options.activeDailyDropIDs?.has(group.id) === false ? Rank.None : Rank.Daily;
  }

  const candidates = displayCampaigns
    .filter((campaign) => !campaign.hasViewerDismissedHighlight)
    .map((campaign) => {
      // Rank decides first, then the smaller amount: of two watch groups with 60 and 30 minutes,
      // the one with 30 leads.
      const [group] = groupsOf(campaign)
        .filter((one) => rankOf(one) !== Rank.None)
        .sort((a, b) => rankOf(a) - rankOf(b) || amountOf(a) - amountOf(b));
      // A campaign without a usable group stays in the list, since the lane selection below may
      // still need it.
      return { campaign, group, rank: group ? rankOf(group) : Rank.None };
    })
    .sort((a, b) => a.rank - b.rank || campaignLocalityRank(a.campaign) - campaignLocalityRank(b.campaign));
  // Campaigns with a group sort ahead of those without, so the first `find` gets the best one and
  // the second runs only if there is none.
  const featured =
    candidates.find(({ group }) => group) ??
    candidates.find(({ campaign }) => campaign.id === options.selectTrackCampaignID);
  if (!featured) return null;

  const { campaign, group } = featured;
  // A daily drop can have another reward each day.
  const day = group && isDailyViewGroup(group) ? (sessionGroups.get(group.id)?.self?.grantCount ?? 0) : 0;
  // One grant means day 2, so index 1 is shown. A group with a single reward falls back to it.
  const reward = group?.rewards?.[day] ?? group?.rewards?.[0];
  const type = group?.progressCriteria?.requirementType;
  // Display campaigns carry no progress.
  const withProgress = sessionCampaigns.find(({ id }) => id === campaign.id) ?? campaign;
  // The progress covers the groups that count in the watched channel, not just the featured one.
  // `moreCount` leaves out one reward for the drop shown and stops at 0.
  return {
    campaignID: campaign.id,
    brandName: campaign.brandName ?? '',
    rewardGroupID: group?.id ?? null,
    requirementType: type === 'SUB' || type === 'NIMBO' ? type : 'WATCH',
    requirements: campaignRequirements(campaign),
    progressPercentAway: dropsProgressPercentAway({
      ...withProgress,
      rewardGroups: groupsOf(withProgress).filter(countsHere),
    }),
    rewardName: reward?.name ?? campaign.name ?? '',
    iconURL: reward?.thumbnailURL || campaign.imageURL || '',
    categories: group?.progressCriteria?.categories ?? [],
    isClaimable: !!group && statuses.get(group.id) === 'CLAIMABLE',
    isPoolReward: isPoolReward(reward),
    isPermanentlyDismissible: campaign.isPermanentlyDismissible ?? false,
    moreCount: Math.max(0, countWaitingRewards(sessionCampaigns, topSupporterCampaigns) - 1),
    endDate: campaign.endAt,
    ...(!group && { needsTrackSelection: true }),
  };
}
