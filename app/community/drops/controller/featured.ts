import { useMemo } from 'react';
import { useIntl } from 'react-intl';
import { useNimboInfo } from '#app/commerce/nimbo';
import { type DropsHighlightValue, useDropsHighlightContext } from '../context';
import {
  accountLinkURLOf,
  chooseDropAction,
  type DropAction,
  dropActionLabel,
  type FeaturedDrop,
  groupsById,
  selectFeaturedDrop,
  statusLookup,
  useTopSupporterCampaigns,
} from '../model';
import { openDropsLink, openNimboOrWeb } from './links';

/** The drop that matters most to the viewer now: of all campaigns, or of the given one. */
export function useFeaturedDrop(campaignId?: string): FeaturedDrop | null {
  const drops = useDropsHighlightContext();
  const { displayCampaigns, campaigns, featureOptions, selectTrackCampaignID } = drops;
  const topSupporterCampaigns = useTopSupporterCampaigns(campaigns);
  const isWaiting = drops.isLoggedIn && drops.dropsLoading;
  return useMemo(() => {
    if (isWaiting) return null;
    const candidates = displayCampaigns.filter(({ id }) => !campaignId || id === campaignId);
    return selectFeaturedDrop(candidates, statusLookup(campaigns), {
      sessionCampaigns: campaigns,
      topSupporterCampaigns,
      ...featureOptions,
      selectTrackCampaignID,
    });
  }, [
    isWaiting,
    campaignId,
    displayCampaigns,
    campaigns,
    topSupporterCampaigns,
    featureOptions,
    selectTrackCampaignID,
  ]);
}

export interface DropButton {
  kind: DropAction['kind'];
  label: string;
  run(): void;
}

function runAction(action: DropAction, rewardGroupID: string, drops: DropsHighlightValue): void {
  if (action.kind === 'connect') openDropsLink(action.url);
  else if (action.kind === 'claim') drops.claimReward(rewardGroupID);
  else if (action.kind === 'login') drops.onRequestLogin();
  else if (action.kind === 'subscribe') drops.onOpenSubscribe();
  else if (action.kind === 'gift') drops.onOpenGift();
  else openNimboOrWeb();
}

/** The button of a featured drop; null when watching is all there is to do. */
export function useFeaturedDropAction(featured: FeaturedDrop | null): DropButton | null {
  const intl = useIntl();
  const drops = useDropsHighlightContext();
  const { hasNimbo, freeTrialDays } = useNimboInfo(drops.isLoggedIn && featured?.requirementType === 'NIMBO');
  if (!featured) return null;
  const groupId = featured.rewardGroupID ?? '';
  const action = chooseDropAction({
    isLoggedIn: drops.isLoggedIn,
    requirementType: featured.requirementType,
    isClaimable: featured.isClaimable,
    accountLinkURL: accountLinkURLOf(groupsById(drops.campaigns).get(groupId)),
    isSubscribed: drops.isSubscribed,
    canSubscribe: drops.canSubscribe,
    canGift: drops.canGift,
    hasNimbo,
    hasFreeTrial: freeTrialDays !== undefined,
  });
  return (
    action && {
      kind: action.kind,
      label: dropActionLabel(intl, action),
      run: () => runAction(action, groupId, drops),
    }
  );
}
