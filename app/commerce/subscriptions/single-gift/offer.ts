import type { IntlShape } from 'react-intl';
import {
  formatPrice,
  type OfferDetails,
  percentOff,
  type StorePricing,
  type StorePricingDetail,
  storeSkuOf,
  tagBindingsOf,
  toMajorUnits,
  toStorePricing,
} from '../../core';
import type { SingleGiftData } from './query';

/** One month of tier 1 for one viewer, with its price. */
export interface SingleGiftOffer extends Omit<OfferDetails, 'skuDetails'> {
  /** The store's SKU; set only where the platform store sells the offer. */
  sku?: string;
  promotionalSKU?: string;
  /** The SKU that the store priced. */
  resolvedSKU?: string;
  displayPrice: string;
}

export interface SingleGiftSkus {
  regularSku: string;
  promotionalSku?: string;
}

export type SingleGiftPricing = StorePricing & { resolvedSku: string };

export function selectSingleGiftOffer(data: SingleGiftData | undefined) {
  for (const product of data?.user?.subscriptionProducts ?? []) {
    const offer = product?.gifting?.standard?.[0]?.offer;
    if (product?.tier === '1000' && offer?.eligibility?.isEligible) return { product, offer };
  }
  return null;
}

export function singleGiftSkusOf(data: SingleGiftData | undefined): SingleGiftSkus | null {
  const offer = selectSingleGiftOffer(data)?.offer;
  const regularSku = storeSkuOf(offer);
  return regularSku ? { regularSku, promotionalSku: offer?.promotion?.promotionalSKU || undefined } : null;
}

/** The store's price of a gift, promotional if that is lower. Null if the regular price is missing. */
export function mapSingleGiftPricing(
  { regularSku, promotionalSku }: SingleGiftSkus,
  details: readonly StorePricingDetail[],
): SingleGiftPricing | null {
  const bySku = new Map<string | undefined, StorePricingDetail>(
    details.map((detail) => [detail.sku, detail]),
  );
  const regular = bySku.get(regularSku);
  if (!regular) return null;
  const pricing = toStorePricing({
    ...(bySku.get(promotionalSku) ?? regular),
    regularNormalizedPrice: regular.normalizedPrice,
    regularRawPrice: regular.rawPrice,
  });
  const isPromotional = pricing.regularNormalizedPrice !== undefined;
  return { ...pricing, resolvedSku: (isPromotional && promotionalSku) || regularSku };
}

const storeAmounts = ({
  currencyCode,
  exponent,
  normalizedPrice,
  regularNormalizedPrice,
  resolvedSku,
}: SingleGiftPricing) => ({
  currency: currencyCode,
  exponent,
  price: normalizedPrice,
  total: normalizedPrice,
  isTaxInclusive: true,
  discountPercent: regularNormalizedPrice ? percentOff(regularNormalizedPrice, normalizedPrice) : undefined,
  resolvedSKU: resolvedSku,
});

export interface SingleGiftOptions {
  pricing: SingleGiftPricing | null;
  /** An offer that the store hasn't priced is then null: its preview is not what would be charged. */
  isPlayPriceSource: boolean;
  /** The promotion has ended since the service was asked: the offer is sold at its regular price. */
  isPromotionOver?: boolean;
}

export function extractSingleGiftOffer(
  data: SingleGiftData | undefined,
  intl: IntlShape,
  { pricing, isPlayPriceSource, isPromotionOver = false }: SingleGiftOptions,
): SingleGiftOffer | null {
  const selected = selectSingleGiftOffer(data);
  if (!selected) return null;
  const { product, offer } = selected;
  const isRegular = isPromotionOver || (pricing !== null && pricing.regularNormalizedPrice === undefined);
  const promotion = isRegular ? null : offer.promotion;
  const preview = isPlayPriceSource ? null : offer.listing?.chargeModel?.internal?.previewPrice;
  const amounts = pricing
    ? storeAmounts(pricing)
    : preview && {
        currency: preview.currency || 'USD',
        exponent: preview.exponent ?? 2,
        price: preview.price ?? 0,
        total: (isPromotionOver ? null : preview.discount?.total) ?? preview.total ?? 0,
        isTaxInclusive: false,
        discountPercent: promotion?.promoDisplay?.discountPercent ?? undefined,
      };
  if (!amounts) return null;
  return {
    ...amounts,
    tax: 0,
    displayPrice: formatPrice(toMajorUnits(amounts.total, amounts.exponent), amounts.currency, {}, intl),
    productID: product.id,
    offerID: offer.id,
    isEligible: true,
    duration: 1,
    promotionID: promotion?.id,
    promoEndDate: promotion?.endAt ?? undefined,
    tagBindings: tagBindingsOf(offer),
    eligibilityFilters: promotion?.eligibilityFilters?.map(({ value }) => ({ value })),
    sku: storeSkuOf(offer),
    promotionalSKU: promotion?.promotionalSKU ?? undefined,
  };
}

export function singleGiftOfferToOfferDetails(offer: SingleGiftOffer): OfferDetails {
  const { sku, promotionalSKU, resolvedSKU, displayPrice: _displayPrice, ...details } = offer;
  return sku ? { ...details, skuDetails: { sku: resolvedSKU ?? sku, promotionalSKU } } : details;
}
