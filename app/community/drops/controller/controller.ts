import { useQuery } from '@apollo/client/react';
import { useCallback, useMemo } from 'react';
import { useShallow } from 'zustand/react/shallow';
import { usePlatformOrNull } from '#app/platform';
import { MobileCommerceSource } from '#app/telemetry';
import {
  useChannel,
  useIsVideoSettled,
  useTheatreGift,
  useTheatreSelector,
  useTheatreSubscribe,
} from '#app/theatre-session';
import { type DropsHighlightValue, usePublishDrops } from '../context';
import { DROPS_CHANNEL_CATEGORY_QUERY, useDropsCampaigns, useTrackSelectionPrompt } from '../data';
import {
  getPartnerEvolutionCampaignID,
  highlightFeatureOptions,
  shouldShowDrops,
  withoutHiddenEvolutionCampaign,
  withoutUnstartedEvolutionLanes,
} from '../model';
import { useClaimReward } from './use-claim-reward';
import { useDropsRefresh } from './use-drops-refresh';
import { useNewlyEarned } from './use-newly-earned';

/** The channel's campaigns, without the evolutions that the viewer hasn't reached. */
function useVisibleCampaigns(channelId: string | undefined, isLoggedIn: boolean) {
  const flags = usePlatformOrNull()?.flags;
  const loaded = useDropsCampaigns(channelId);
  const { displayCampaigns: display, sessionCampaigns: session, loading } = loaded;
  const lists = useMemo(() => {
    const evolutionId = getPartnerEvolutionCampaignID(display.length > 0 ? flags : undefined);
    const campaigns = session.flatMap((one) => withoutUnstartedEvolutionLanes(one, evolutionId) ?? []);
    return {
      campaigns,
      displayCampaigns: withoutHiddenEvolutionCampaign(display, campaigns, evolutionId),
      featureOptions: { ...highlightFeatureOptions(campaigns, isLoggedIn), channelId },
    };
  }, [display, session, flags, isLoggedIn, channelId]);
  return { loaded, lists: { ...lists, dropsLoading: loading } };
}

/** Loads a theatre's drops, keeps them fresh, and fills `DropsProvider`. Mount it once per theatre. */
export function DropsController(): null {
  const { id, isLive, viewer, requireLogin } = useChannel();
  const { isLoggedIn } = viewer;
  const channelId = useIsVideoSettled() && isLive ? id : undefined;
  const { loaded, lists } = useVisibleCampaigns(channelId, isLoggedIn);
  const { campaigns, dropsLoading: loading } = lists;
  const category = useQuery(DROPS_CHANNEL_CATEGORY_QUERY, {
    variables: { channelID: channelId ?? '' },
    skip: !channelId,
  }).data?.user?.broadcastSettings?.game;
  const refresh = useDropsRefresh(channelId, viewer.id, loaded, category?.id);

  const setDropsOpen = useTheatreSelector((state) => state.setDropsOpen);
  const { isSubscribed, canSubscribe, openSubscribePanel } = useTheatreSubscribe();
  const { canGift, openCommunityGift } = useTheatreGift();
  const keepIfEqual = useShallow((value: DropsHighlightValue) => value);
  usePublishDrops(
    keepIfEqual({
      ...lists,
      isLoggedIn,
      isSubscribed,
      canSubscribe,
      canGift,
      currentCategory: category ?? undefined,
      selectTrackCampaignID: useTrackSelectionPrompt(campaigns, { skip: !isLoggedIn }),
      newlyEarnedRewards: useNewlyEarned(`${channelId} ${viewer.id}`, campaigns, loading),
      dropsAvailable: shouldShowDrops({ isLoggedIn, loading, campaigns }),
      dropsPanelOpen: useTheatreSelector((state) => state.dropsOpen),
      claimReward: useClaimReward(campaigns, refresh),
      onRequestLogin: requireLogin,
      openDropsPanel: useCallback(() => setDropsOpen(true), [setDropsOpen]),
      onOpenSubscribe: useCallback(() => openSubscribePanel(), [openSubscribePanel]),
      onOpenGift: useCallback(() => openCommunityGift(MobileCommerceSource.Drops), [openCommunityGift]),
    }),
  );
  return null;
}
