import { use } from 'react';
import { pageExperiments } from '#web/platform';
import { type DropsCampaign, DropsCampaignsContext, type RewardGroup } from './campaigns';

const SCARCITY_LEADERBOARD_FLAG = 'scarcity-leaderboard';

const isRewarded = ({ rewards }: RewardGroup) => Boolean(rewards?.length);

/** Whether a group of rewards is completed. A claimable one isn't: the viewer still has to claim it. */
const isCompleted = ({ self }: RewardGroup) => self?.status === 'CLAIMED' || self?.status === 'FULFILLED';

const requires = (group: RewardGroup, type: string) => group.progressCriteria?.requirementType === type;

/** The campaigns of `DropsCampaignsContext`, by what their rewards require. One can stand in several lists. */
export function useDropsCampaignGroups() {
  const { loading, channelCampaigns, channelID } = use(DropsCampaignsContext.Context);
  const hasLeaderboards = pageExperiments.getBoolean(SCARCITY_LEADERBOARD_FLAG, false, {
    channelID: channelID ?? '',
  });

  const withGroup = (matches: (group: RewardGroup, campaign: DropsCampaign) => boolean) =>
    channelCampaigns.filter((campaign) => campaign.rewardGroups?.some((group) => matches(group, campaign)));
  const rewardedBrands = new Set<string | null>(
    withGroup(isRewarded).flatMap(({ brandName }) => brandName || []),
  );

  return {
    loading,
    subCampaigns: withGroup(
      (group, { brandName }) =>
        requires(group, 'SUB') && (isRewarded(group) || rewardedBrands.has(brandName)),
    ),
    watchCampaigns: withGroup(
      (group) => requires(group, 'WATCH') && isRewarded(group) && !isCompleted(group),
    ),
    nimboCampaigns: withGroup((group) => requires(group, 'NIMBO') && isRewarded(group)),
    topSupporterCampaigns:
      channelID && hasLeaderboards ? withGroup((group) => Boolean(group.leaderboardConfig)) : [],
    eventCampaigns: withGroup((group) => requires(group, 'EVENT_TRIGGERED') && isRewarded(group)),
  };
}
