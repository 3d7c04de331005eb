import { percentOff, type StorePricing, storeSkuOf, tagBindingsOf, toMajorUnits } from '../../core';
import type { SubscriptionProduct, SupportOffer } from './query';
import type { PricedOffer } from './types';

export interface Amounts {
  price: number;
  tax: number;
  total: number;
}

/** What an offer costs, in minor units. */
export interface Price extends Amounts {
  currency: string;
  exponent: number;
  isTaxInclusive: boolean;
  /** The total without a promotion. */
  regularTotal?: number;
}

/** The service's preview of an offer's price; null unless that is a fixed one. */
export function fixedPricingOf(offer: SupportOffer) {
  const preview = offer.listing?.chargeModel?.internal?.previewPrice;
  if (preview?.productPricing?.__typename !== 'FixedPricing') return null;
  const { currency, exponent, isTaxInclusive } = preview;
  return { ...preview.productPricing, currency, exponent, isTaxInclusive };
}

export function storePriceOf(store: StorePricing, factor = 1): Price {
  const { currencyCode: currency, exponent, normalizedPrice, regularNormalizedPrice: regular } = store;
  const total = Math.round(normalizedPrice * factor);
  const regularTotal = regular === undefined ? undefined : Math.round(regular * factor);
  return { currency, exponent, isTaxInclusive: true, price: total, tax: 0, total, regularTotal };
}

type PriceFields = Pick<
  PricedOffer,
  'currency' | 'isTaxInclusive' | 'currentPrice' | 'originalPrice' | 'rawPricing'
>;

/** The price fields of a display record. Without `percent`, the discount is worked out from the two totals. */
export function priceFields(source: Price, percent?: number | null): PriceFields {
  const { currency, exponent, isTaxInclusive, price, tax, total, regularTotal = total } = source;
  const fields = { currency, isTaxInclusive, currentPrice: toMajorUnits(total, exponent) };
  const rawPricing = { price, tax, total, exponent };
  if (regularTotal <= total) return { ...fields, rawPricing };
  const discountPercent = percent ?? percentOff(regularTotal, total);
  return {
    ...fields,
    originalPrice: toMajorUnits(regularTotal, exponent),
    rawPricing: { ...rawPricing, discountTotal: regularTotal, discountPercent },
  };
}

/** The fields that options and bundles copy from their offer and product. */
export const offerFields = (offer: SupportOffer, product: SubscriptionProduct) => ({
  productId: product.id,
  productName: product.name ?? '',
  tier: product.tier ?? '',
  offerID: offer.id,
  isEligible: offer.eligibility?.isEligible === true,
  tagBindings: tagBindingsOf(offer) ?? [],
  sku: storeSkuOf(offer),
  googlePromotionReference: offer.promotion?.googlePromotionReference ?? undefined,
});
