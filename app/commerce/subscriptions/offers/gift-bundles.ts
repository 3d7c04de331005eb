import type { BillingPlatform, StorePriceMap, StorePricing } from '../../core';
import { isForLiveFollowers } from './gift-em-all';
import { fixedPricingOf, offerFields, type Price, priceFields, storePriceOf } from './prices';
import {
  communityOffersOf,
  type GiftingField,
  type PricingData,
  productsOf,
  type SubscriptionProduct,
  type SupportOffer,
} from './query';
import type { GiftBundle } from './types';

const PRESET_COUNTS = [1, 2, 5, 10, 25, 50, 100, 150];
const POPULAR_COUNT = 10;

/** A gift's price, as totals in minor units. */
export interface GiftPrice {
  currency: string;
  exponent: number;
  promotionID?: string;
  discountPercent?: number;
  total: number;
  originalTotal?: number;
}

type Range = { min: number; max: number };

const contains = (range: Range | null | undefined, count: number): range is Range =>
  !!range && range.min <= count && count <= range.max;

/** What an offer's price is multiplied by for `count` gifts. The website lists unit prices, the stores their minimum. */
function factorOf({ platform }: SupportOffer, { min, max }: Range, count: number): number {
  if (min === max) return 1;
  return platform === 'WEB' ? count : count / min;
}

/** The promotion for a number of gifts. Of several for the same range, the last one counts. */
function rangePromotionOf({ promotions }: SupportOffer, count: number) {
  const byRange = new Map(promotions?.map((one) => [`${one.quantity?.min}-${one.quantity?.max}`, one]));
  return [...byRange.values()].find(({ quantity }) => contains(quantity, count));
}

/** The service's price of `count` gifts; null when the offer can't be priced at that quantity. */
export function resolveGiftOfferPriceAtQuantity(offer: SupportOffer, count: number): GiftPrice | null {
  const { quantity } = offer;
  const pricing = fixedPricingOf(offer);
  if (!pricing || !contains(quantity, count)) return null;
  const { currency, exponent } = pricing;
  const ranged = rangePromotionOf(offer, count);
  const promotion = ranged ?? offer.promotion;
  const unitPrices = (offer.platform === 'WEB' && ranged?.promoDisplay?.discountPrices) || [];
  const unitPrice = unitPrices.find((one) => one.currencyCode === currency && one.minorUnits === exponent);
  if (unitPrices.length > 0 && !unitPrice) return null;

  const scale = (amount: number) => Math.round(amount * factorOf(offer, quantity, count));
  const originalTotal = scale(pricing.total);
  const discountPercent = promotion?.promoDisplay?.discountPercent ?? undefined;
  const base = { currency, exponent, promotionID: promotion?.id, discountPercent };
  const percent = ranged?.promoDisplay?.discountPercent ?? 0;
  if (unitPrice) return { ...base, originalTotal, total: unitPrice.amount * count };
  if (percent > 0) {
    return { ...base, originalTotal, total: scale(Math.round((pricing.total * (100 - percent)) / 100)) };
  }
  if (promotion && pricing.discount) return { ...base, originalTotal, total: scale(pricing.discount.total) };
  return { ...base, total: originalTotal };
}

function previewPriceOf(offer: SupportOffer, resolved: GiftPrice | null): Price | null {
  const pricing = fixedPricingOf(offer);
  if (!pricing || !resolved) return null;
  const { total, originalTotal } = resolved;
  const tax = pricing.total > 0 ? Math.round((total * pricing.tax) / pricing.total) : 0;
  return { ...pricing, price: total - tax, tax, total, regularTotal: originalTotal };
}

/**
 * Converts a gift offer into bundles: a fixed offer is one bundle, a ranged one gives each preset count in its range.
 */
function transformGiftOffer(
  offer: SupportOffer,
  product: SubscriptionProduct,
  store?: StorePricing,
): GiftBundle[] {
  const { quantity } = offer;
  if (!quantity) return [];
  const counts =
    quantity.min === quantity.max
      ? [quantity.min]
      : PRESET_COUNTS.filter((count) => contains(quantity, count));
  return counts.flatMap((giftCount): GiftBundle[] => {
    const resolved = store ? null : resolveGiftOfferPriceAtQuantity(offer, giftCount);
    const price = store
      ? storePriceOf(store, factorOf(offer, quantity, giftCount))
      : previewPriceOf(offer, resolved);
    if (!price) return [];
    const fields = priceFields(price, resolved?.discountPercent);
    return [
      {
        ...offerFields(offer, product),
        ...fields,
        id: `${offer.id}-${giftCount}`,
        giftCount,
        promotionID: resolved?.promotionID ?? offer.promotion?.id,
        isPromotional: fields.originalPrice !== undefined,
        badge: giftCount === POPULAR_COUNT ? 'POPULAR' : undefined,
      },
    ];
  });
}

/** Merges two bundles of the same size: the cheaper one stays, with the other's price struck through. */
function merge(held: GiftBundle | undefined, next: GiftBundle): GiftBundle {
  if (!held) return next;
  if (next.currentPrice < held.currentPrice) return { ...next, originalPrice: held.currentPrice };
  return next.currentPrice > held.currentPrice
    ? { ...held, originalPrice: held.originalPrice ?? next.currentPrice }
    : held;
}

/** The tier-1 bundles of one platform, by size. With `prices`, offers that the store didn't price are left out. */
export function transformGiftBundles(
  data?: PricingData,
  platform: BillingPlatform = 'WEB',
  prices?: StorePriceMap | null,
  field?: GiftingField,
): GiftBundle[] {
  const byCount = new Map<number, GiftBundle>();
  for (const product of productsOf(data).filter(({ tier }) => tier === '1000')) {
    for (const offer of communityOffersOf(product, field)) {
      if (isForLiveFollowers(offer)) continue;
      const { min = 1, max } = offer.quantity ?? {};
      if (offer.platform !== platform || (min > 1 && min !== max) || (prices && !prices.has(offer.id)))
        continue;
      for (const bundle of transformGiftOffer(offer, product, prices?.get(offer.id))) {
        byCount.set(bundle.giftCount, merge(byCount.get(bundle.giftCount), bundle));
      }
    }
  }
  return [...byCount.values()].sort((a, b) => a.giftCount - b.giftCount);
}
