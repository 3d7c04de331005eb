import { graphql } from '#app/graphql';
import { toPhoneTime } from '#app/platform';
import { deviceBillingPlatform } from '../core';
import type { SupportOffer } from '../subscriptions';

export const PROMTIDE_PROMO_FILTERS: ReadonlySet<string> = new Set(['PROMTIDE']);

export const TARGETED_PROMO_FILTERS: ReadonlySet<string> = new Set([
  'CHAMBER_FPSO',
  'TARGETED_PROMOTION_FPSO',
  'LAPSED_SPENDER',
  'TARGETED_REACTIVATED_USER_PROMO',
  'TARGETED_PROMOTION_WATCH_STREAK_3D',
  'TARGETED_PROMOTION_WATCH_STREAK_5D',
  'TARGETED_PROMOTION_WATCH_STREAK_7D',
]);

// Selects the whole fragment: fewer fields would overwrite the support panel's cached offers.
export const TARGETED_PROMO_OFFER_QUERY = graphql(`
  query TargetedPromoOffer($channelID: ID!, $platform: OfferPlatform!) {
    user(id: $channelID) {
      id
      subscriptionProducts { id tier offers(platform: $platform) { ...SupportOffer } }
    }
  }
`);

/** A discount that a subscribe button advertises. */
export interface SubscribePromo {
  /** The smallest discount among the offers, in per cent. */
  smallestDiscount: number;
  promoEndDate: Date;
  promoID: string;
  offerIDs: readonly string[];
  promotionInstanceID?: string;
  eligibilityFilter: string;
}

/** A discount on community gifts. */
export interface GiftPromo {
  discountPercent: number;
  endDate: Date;
  minQuantity: number;
  eligibilityFilter: string;
  promotionId: string;
  offerId: string;
  promotionInstanceId?: string;
}

const filtersOf = ({ promotion }: SupportOffer): string[] =>
  promotion?.eligibilityFilters?.map(({ value }) => value) ?? [];

/** The offers that this device's store sells to the viewer. */
const buyable = (offers: readonly SupportOffer[]): SupportOffer[] =>
  offers.filter(
    ({ platform, eligibility }) => platform === deviceBillingPlatform() && eligibility?.isEligible === true,
  );

/** An offer's discount and end; null unless both are readable. */
export function validPromoAnchor({ promotion }: SupportOffer) {
  const discount = promotion?.promoDisplay?.discountPercent ?? 0;
  const endDate = new Date(toPhoneTime(Date.parse(promotion?.endAt ?? '')));
  if (!promotion || !Number.isFinite(discount) || discount <= 0 || Number.isNaN(endDate.getTime()))
    return null;
  return { id: promotion.id, discount, endDate };
}

/** The smallest discount among the offers with one of the filters, so that a label never promises too much. */
export function derivePromoFromOffers(
  offers: readonly SupportOffer[],
  filters: ReadonlySet<string>,
): SubscribePromo | null {
  let pick: SubscribePromo | null = null;
  for (const offer of buyable(offers)) {
    const eligibilityFilter = filtersOf(offer).find((value) => filters.has(value));
    const anchor = validPromoAnchor(offer);
    if (!eligibilityFilter || !anchor || (pick && anchor.discount >= pick.smallestDiscount)) continue;
    pick = {
      smallestDiscount: anchor.discount,
      promoEndDate: anchor.endDate,
      promoID: anchor.id,
      offerIDs: [offer.id],
      promotionInstanceID: offer.eligibility?.promotionInstance?.id,
      eligibilityFilter,
    };
  }
  return pick;
}

/** The discounts of community gift offers: one for each eligibility filter of an offer. */
export const deriveGiftPromos = (offers: readonly SupportOffer[]): GiftPromo[] =>
  buyable(offers).flatMap((offer) => {
    const anchor = validPromoAnchor(offer);
    if (!anchor) return [];
    return filtersOf(offer).map((eligibilityFilter) => ({
      discountPercent: anchor.discount,
      endDate: anchor.endDate,
      minQuantity: offer.quantity?.min ?? 1,
      eligibilityFilter,
      promotionId: anchor.id,
      offerId: offer.id,
      promotionInstanceId: offer.eligibility?.promotionInstance?.id,
    }));
  });
