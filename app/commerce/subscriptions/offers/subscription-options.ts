import { type StorePriceMap, type StorePricing, toMajorUnits } from '../../core';
import { fixedPricingOf, offerFields, type Price, priceFields, storePriceOf } from './prices';
import { type PricingData, productsOf, type SubscriptionProduct, type SupportOffer } from './query';
import type { SubscriptionPurchaseOption } from './types';

const POPULAR_MONTHS = 6;

type OffersField = 'offers' | 'webOffers';

function previewPriceOf(offer: SupportOffer): Price | null {
  const pricing = fixedPricingOf(offer);
  const discount = offer.promotion && pricing?.discount;
  return discount ? { ...pricing, ...discount, regularTotal: pricing.total } : pricing;
}

function transformSubscriptionOffer(
  offer: SupportOffer,
  product: SubscriptionProduct,
  store?: StorePricing,
): SubscriptionPurchaseOption | null {
  const durationMonths = offer.listing?.chargeModel?.internal?.plan?.interval?.duration;
  const price = store ? storePriceOf(store) : previewPriceOf(offer);
  if (!price || !durationMonths) return null;
  const { promotion } = offer;
  // The store rounds its own prices, so the promotion's percent describes only the preview.
  const fields = priceFields(price, store ? undefined : promotion?.promoDisplay?.discountPercent);
  return {
    ...offerFields(offer, product),
    ...fields,
    id: offer.id,
    durationMonths,
    exponent: price.exponent,
    pricePerMonth: toMajorUnits(Math.round(price.total / durationMonths), price.exponent),
    discountPercent: fields.rawPricing.discountPercent,
    isPromotional: fields.originalPrice !== undefined,
    promotionID: promotion?.id,
    promotionInstanceID: offer.eligibility?.promotionInstance?.id,
    eligibilityFilters: promotion?.eligibilityFilters?.map(({ value }) => ({ value })) ?? [],
    badge: durationMonths === POPULAR_MONTHS ? 'POPULAR' : undefined,
  };
}

function optionsOfTier(
  tier: string,
  data?: PricingData,
  prices?: StorePriceMap | null,
  field: OffersField = 'offers',
) {
  const byDuration = new Map<number, SubscriptionPurchaseOption>();
  for (const product of productsOf(data).filter((one) => one.tier === tier)) {
    for (const offer of product[field] ?? []) {
      if (!offer || (prices && !prices.has(offer.id))) continue;
      const option = transformSubscriptionOffer(offer, product, prices?.get(offer.id));
      if (!option || (tier !== '1000' && option.durationMonths !== 1)) continue;
      const held = byDuration.get(option.durationMonths);
      if (!held || option.currentPrice < held.currentPrice) byDuration.set(option.durationMonths, option);
    }
  }
  return [...byDuration.values()].sort((a, b) => a.durationMonths - b.durationMonths);
}

/** The cheapest tier-1 option of each duration. With `prices`, offers that the store didn't price are left out. */
export const transformSubscriptions = (
  data?: PricingData,
  prices?: StorePriceMap | null,
  field?: OffersField,
) => optionsOfTier('1000', data, prices, field);

/** The cheapest option of each duration, by tier. Tiers 2 and 3 are sold by the month only. */
export const transformSubscriptionsByTier = (
  data?: PricingData,
  prices?: StorePriceMap | null,
  field?: OffersField,
) => ({
  tier1: transformSubscriptions(data, prices, field),
  tier2: optionsOfTier('2000', data, prices, field),
  tier3: optionsOfTier('3000', data, prices, field),
});
