import { percentOff } from '../../core';
import type { Offers, UpsellOffer } from './query';

export const NIMBO_FREE_TRIAL_PROMO_FILTER = {
  SevenDay: 'NIMBO_FREE_TRIAL_SEVEN_DAY',
  ThirtyDay: 'NIMBO_FREE_TRIAL_THIRTY_DAY',
} as const;

const TRIAL_DAYS = new Map<string | null | undefined, 7 | 30>([
  [NIMBO_FREE_TRIAL_PROMO_FILTER.SevenDay, 7],
  [NIMBO_FREE_TRIAL_PROMO_FILTER.ThirtyDay, 30],
]);

export const freeTrialDaysOf = (filter: string | null | undefined) => TRIAL_DAYS.get(filter);

type MaybeOffer = UpsellOffer | null | undefined;

export const isEligible = (offer: MaybeOffer): boolean => offer?.eligibility?.isEligible === true;

/** The offer's free-trial filter. One that the app doesn't know counts as seven days. */
export function getNimboFreeTrialPromoFilter(offer: MaybeOffer): string | undefined {
  const filter = offer?.promotion?.eligibilityFilters?.find(({ value }) =>
    value.toUpperCase().startsWith('NIMBO_FREE_TRIAL'),
  );
  return filter && (TRIAL_DAYS.has(filter.value) ? filter.value : NIMBO_FREE_TRIAL_PROMO_FILTER.SevenDay);
}

export const isOfferFreeTrial = (offer: MaybeOffer): boolean =>
  getNimboFreeTrialPromoFilter(offer) !== undefined;

export const hasOffersFreeTrial = (offers: Offers<UpsellOffer>): boolean =>
  offers?.some((offer) => isEligible(offer) && isOfferFreeTrial(offer)) ?? false;

/** The discount as the service states it, without the store's prices. */
export function getOfferDiscountPercent(offer: MaybeOffer): number | undefined {
  const displayed = offer?.promotion?.promoDisplay?.discountPercent ?? 0;
  if (displayed > 0) return displayed;
  const pricing = offer?.listing?.chargeModel?.internal?.previewPrice?.productPricing;
  return pricing?.__typename === 'FixedPricing' && pricing.discount && pricing.total > 0
    ? percentOff(pricing.total, pricing.discount.total)
    : undefined;
}

export const getOffersDiscountPercent = (offers: Offers<UpsellOffer>): number | undefined =>
  offers
    ?.filter((offer) => isEligible(offer) && !isOfferFreeTrial(offer))
    .map(getOfferDiscountPercent)
    .find((percent) => percent !== undefined);

/** An offer at its regular price, also in the service's preview of that. */
function withoutPromotion<Offer extends NonNullable<UpsellOffer>>(offer: Offer): Offer {
  const { listing } = offer;
  const { chargeModel } = listing ?? {};
  const { internal } = chargeModel ?? {};
  const { previewPrice } = internal ?? {};
  const regular = { ...offer, promotion: null };
  if (previewPrice?.productPricing?.__typename !== 'FixedPricing') return regular;
  const productPricing = { ...previewPrice.productPricing, discount: null };
  return {
    ...regular,
    listing: {
      ...listing,
      chargeModel: {
        ...chargeModel,
        internal: { ...internal, previewPrice: { ...previewPrice, productPricing } },
      },
    },
  };
}

export const sellNimboOffers = <Offer extends NonNullable<UpsellOffer>>(
  offers: Offers<Offer>,
  hasPromotionEnded: (offer: Offer) => boolean,
): Offers<Offer> =>
  offers?.map((offer) => (offer && hasPromotionEnded(offer) ? withoutPromotion(offer) : offer));
