import type { PlatformFlags } from '#app/platform';
import { getActiveCampaign, getPromtideCampaignState } from '#app/pubsub';

type CampaignFlags = Pick<PlatformFlags, 'getString' | 'getJSON'>;

export interface GiftCampaign {
  discountPercent: number;
  endDate: Date;
}

/** The site-wide gift discount that is running, for the gift button's label. */
export function resolveGiftPromotion(flags: CampaignFlags | undefined, now: number): GiftCampaign | null {
  const campaign = flags && getActiveCampaign(flags, false, now);
  if (campaign?.campaignType !== 'expiring_gift' || campaign.discountPercent <= 0) return null;
  return { discountPercent: Math.round(campaign.discountPercent), endDate: new Date(campaign.endDate) };
}

/** The end of the window in which a sponsor matches gifts; null outside one. */
export function resolveGiftMatchEnd(flags: CampaignFlags | undefined, now: number): Date | null {
  const state = flags && getPromtideCampaignState(flags, now);
  return state?.isActive && state.highlightType === 'gift_matching' ? new Date(state.endDate) : null;
}
