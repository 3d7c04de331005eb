import { useQuery } from '@apollo/client/react';
import { useEffect, useMemo } from 'react';
import { type ChannelPromotions, useChannelPromotions } from '#app/commerce/promotions';
import { clock, useFlagConfigurationReady, usePlatformOrNull } from '#app/platform';
import { type Campaign, getActiveCampaign, isPromoBannersEnabled } from '#app/pubsub';
import { useViewerStorage } from '#app/storage';
import { useTheatreGift, useTheatreSubscribe } from '#app/theatre-session';
import { useViewIds } from '../../kernel';
import type { HighlightServiceProps } from '../registry';
import { CommunityHighlightEventType, useHighlightStack } from '../store';
import {
  channelHasSubsidizedSubscriptions,
  isPromotionPermanentlyDismissed,
  isSubscriptionCampaign,
  PROMOTION_DISMISSAL_KEY,
  type PromotionPayload,
  promotionHighlightID,
  SUBSIDIZED_SUBSCRIPTIONS_QUERY,
} from './model';

/** The discount that this phone's store gives the viewer in a campaign; undefined if it gives none. */
function grantedPercent(campaign: Campaign, promotions: ChannelPromotions): number | undefined {
  // Bonus gifts come from the service, and cost the same.
  if (campaign.campaignType === 'promtide_gifts') return campaign.discountPercent;
  if (isSubscriptionCampaign(campaign)) return promotions.promtide?.smallestDiscount;
  return (promotions.giftCampaign ?? promotions.gifts[0])?.discountPercent;
}

export function PromotionHighlightService({ channelId, currentUserID, isLive }: HighlightServiceProps): null {
  const stack = useHighlightStack();
  const nextViewId = useViewIds();
  const flags = usePlatformOrNull()?.flags;
  const areFlagsReady = useFlagConfigurationReady();
  const active = useMemo(
    // Where viewers get the theatre's banners, those announce the campaign.
    () => (flags && areFlagsReady && !isPromoBannersEnabled(flags) ? getActiveCampaign(flags, false) : null),
    [flags, areFlagsReady],
  );
  const promotions = useChannelPromotions({ channelId, currentUserID });
  const discountPercent = active ? grantedPercent(active, promotions) : undefined;
  const campaign = useMemo(
    () => (active && discountPercent !== undefined ? { ...active, discountPercent } : null),
    [active, discountPercent],
  );
  const dismissals = useViewerStorage(PROMOTION_DISMISSAL_KEY);
  const { canSubscribe, isSubscribed } = useTheatreSubscribe();
  const { canGift } = useTheatreGift();
  const isWanted =
    !!campaign &&
    isLive &&
    // Many channels sell no subscriptions.
    (isSubscriptionCampaign(campaign) ? canSubscribe && !isSubscribed : canGift) &&
    currentUserID !== channelId &&
    dismissals.isSettled &&
    !isPromotionPermanentlyDismissed(dismissals.value, campaign);
  // Where a sponsor already pays a part of each sub, the campaign's percentage would be wrong.
  const sponsor = useQuery(SUBSIDIZED_SUBSCRIPTIONS_QUERY, {
    variables: { channelID: channelId },
    skip: !isWanted || !isSubscriptionCampaign(campaign),
  });
  const shown =
    isWanted && !sponsor.loading && !channelHasSubsidizedSubscriptions(sponsor.data) ? campaign : null;

  useEffect(() => {
    if (!shown) return;
    const id = promotionHighlightID(shown);
    const payload: PromotionPayload = { campaign: shown, channelID: channelId };
    stack.pushHighlight({
      id,
      viewUUID: nextViewId('promotion-view'),
      event: { type: CommunityHighlightEventType.Promotion, payload },
      startedAt: clock().now(),
      expiresAt: Date.parse(shown.endDate),
    });
    return () => stack.removeHighlight(id);
  }, [shown, channelId, stack, nextViewId]);
  return null;
}
