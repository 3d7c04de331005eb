/*
 * Turns newly earned rewards into the data of a single callout. `buildDropEarnedEvent` joins each
 * reward with its campaign and group, and leaves out those already seen or no longer found in
 * `campaigns`. From the rest it derives the claims, the criteria for the title and the account
 * link flags. It keeps no state, so the caller has to pass in what was seen.
 */
import type { CalloutEvent, DropEarnedReward } from '#app/callouts';

import {
  accountLinkURLOf,
  type DropCategory,
  type DropRewardGroup,
  type DropsCampaign,
  groupsOf,
  hasInGameReward,
  isCreatorLedCampaign,
  type NewlyEarnedReward,
  progressOf,
  resolveDropDisplayName,
} from '../model';

type DropEarnedEvent = CalloutEvent<'drop-earned'>;

/**
 * A `SUB` group that asks for 1 gives `subscribe`, and one that asks for 5 gives `gift`.
 */
function criteriaOf(group: DropRewardGroup): DropEarnedEvent['criteria'] {
  switch (group.progressCriteria?.requirementType) {
    case 'WATCH':
      return 'watch';
    case 'SUB':
      // A viewer can subscribe only once, so further subs were gifts.
      return progressOf(group).required > 1 ? 'gift' : 'subscribe';
    case 'NIMBO':
      return 'subscribe';
    default:
      return 'other';
  }
}

/** One announcement of the newly earned rewards that the viewer has neither opened nor dismissed. Null when there are none. */
export function buildDropEarnedEvent(
  newlyEarned: readonly NewlyEarnedReward[],
  campaigns: readonly DropsCampaign[],
  seenIDs: ReadonlySet<string>,
  currentCategory: DropCategory | null | undefined,
): DropEarnedEvent | null {
  const items = newlyEarned.flatMap((item) => {
    const campaign = campaigns.find(({ id }) => id === item.campaignID);
    const group = campaign && groupsOf(campaign).find(({ id }) => id === item.rewardGroupID);
    return campaign && group && !seenIDs.has(item.id) ? { ...item, campaign, group } : [];
  });
  // The order of `newlyEarned` matters, as the first item sets the criteria and the categories for
  // the brand name.
  const [first] = items;
  if (!first) return null;

  const rewards = items.map(({ id, reward, campaign, group }): DropEarnedReward => {
    // A badge gets no claim even while its group is `CLAIMABLE`, and is not asked for an account
    // link either.
    const isClaimable = group.self?.status === 'CLAIMABLE' && hasInGameReward(group);
    const accountLinkURL = isClaimable ? accountLinkURLOf(group) : undefined;
    return {
      id,
      name: reward.name ?? campaign.name ?? '',
      imageURL: reward.thumbnailURL || campaign.imageURL || '',
      distributionType: reward.distributionType ?? '',
      // Noted here, because the campaigns leave with the stream, and the viewer may open the box later.
      claim:
        isClaimable && !accountLinkURL
          ? { rewardGroupID: group.id, dropInstanceID: group.self?.dropInstanceID ?? '' }
          : undefined,
      accountLinkURL,
    };
  });
  const criteria = items.map(({ group }) => criteriaOf(group));
  // A single differing brand empties the name, as one caption could not fit every reward.
  const isOneBrand = items.every(({ campaign }) => campaign.brandName === first.campaign.brandName);
  // The id joins those of the rewards, as in `Crest+Crown`, so another set of rewards gives
  // another id.
  return {
    type: 'drop-earned',
    id: items.map(({ id }) => id).join('+'),
    criteria: criteriaOf(first.group),
    brandName: isOneBrand
      ? resolveDropDisplayName({
          brandName: first.campaign.brandName,
          categories: first.group.progressCriteria?.categories,
          currentCategory,
        })
      : '',
    rewards,
    isCreator: items.every(({ campaign }) => isCreatorLedCampaign(campaign)),
    hasBothTypes: criteria.includes('watch') && (criteria.includes('subscribe') || criteria.includes('gift')),
    needsAccountLink: rewards.some((reward) => reward.accountLinkURL),
    allNeedAccountLink: rewards.every((reward) => reward.accountLinkURL),
  };
}
