import { percentOff, toMajorUnits } from '../../core';
import { resolveGiftOfferPriceAtQuantity } from './gift-bundles';
import { isForLiveFollowers } from './gift-em-all';
import { communityOffersOf, type PricingData, productsOf, type SupportOffer } from './query';
import type { GiftBundle, SubscriptionPurchaseOption } from './types';

/** A subscription option's prices on the website, in major units. */
export interface WebPricingEntry {
  webPrice: number;
  webPricePerMonth: number;
  strikethroughPrice: number;
  discountPercent: number;
  currency: string;
  exponent: number;
}

/** A gift bundle's prices on the website, in major units. */
export interface GiftWebPricingEntry {
  webPrice: number;
  strikethroughPrice: number;
  savingsAmount: number;
}

const ON_THE_WEB = { isPromotional: true, opensWebCheckout: true };

/** The options that the website sells for less than their undiscounted in-app price, by in-app offer id. */
export function computeWebPricingByOfferId(
  options: readonly SubscriptionPurchaseOption[],
  webOptions: readonly SubscriptionPurchaseOption[],
): Map<string, WebPricingEntry> {
  const entries = new Map<string, WebPricingEntry>();
  for (const option of options) {
    const { tier, durationMonths, currency, exponent, rawPricing } = option;
    const [web] = webOptions
      .filter((one) => one.tier === tier && one.durationMonths === durationMonths)
      .filter((one) => one.currency === currency && one.exponent === exponent)
      .sort((a, b) => a.rawPricing.total - b.rawPricing.total);
    const inAppTotal = rawPricing.discountTotal ?? rawPricing.total;
    if (!web || inAppTotal <= 0 || web.rawPricing.total >= inAppTotal) continue;
    entries.set(option.offerID, {
      webPrice: web.currentPrice,
      webPricePerMonth: web.pricePerMonth,
      strikethroughPrice: option.originalPrice ?? option.currentPrice,
      discountPercent: percentOff(inAppTotal, web.rawPricing.total),
      currency,
      exponent,
    });
  }
  return entries;
}

export const applyWebPricing = (
  options: readonly SubscriptionPurchaseOption[],
  entries: ReadonlyMap<string, WebPricingEntry>,
): SubscriptionPurchaseOption[] =>
  options.map((option) => {
    const entry = entries.get(option.offerID);
    if (!entry) return option;
    return {
      ...option,
      ...ON_THE_WEB,
      currentPrice: entry.webPrice,
      pricePerMonth: entry.webPricePerMonth,
      originalPrice: entry.strikethroughPrice,
      discountPercent: entry.discountPercent,
    };
  });

const pricesBundles = (offer: SupportOffer) =>
  offer.platform === 'WEB' && offer.eligibility?.isEligible === true && !isForLiveFollowers(offer);

/** The bundles that the website sells for less than their discounted in-app price, by bundle id. */
export function computeGiftWebPricingByBundleId(
  bundles: readonly GiftBundle[],
  data: PricingData | undefined,
): Map<string, GiftWebPricingEntry> {
  const entries = new Map<string, GiftWebPricingEntry>();
  for (const bundle of bundles) {
    const { exponent } = bundle.rawPricing;
    const product = productsOf(data).find(({ id }) => id === bundle.productId);
    const totals = (product ? communityOffersOf(product, 'webGifting') : [])
      .filter(pricesBundles)
      .flatMap((offer) => resolveGiftOfferPriceAtQuantity(offer, bundle.giftCount) ?? [])
      .filter((price) => price.currency === bundle.currency && price.exponent === exponent)
      .map(({ total }) => total);
    const webTotal = Math.min(...totals);
    const toMinorUnits = (amount: number) => Math.round(amount * 10 ** exponent);
    if (webTotal >= toMinorUnits(bundle.currentPrice)) continue;
    const strikethrough = toMinorUnits(bundle.originalPrice ?? bundle.currentPrice);
    entries.set(bundle.id, {
      webPrice: toMajorUnits(webTotal, exponent),
      strikethroughPrice: toMajorUnits(strikethrough, exponent),
      savingsAmount: toMajorUnits(strikethrough - webTotal, exponent),
    });
  }
  return entries;
}

export const applyGiftWebPricing = (
  bundles: readonly GiftBundle[],
  entries: ReadonlyMap<string, GiftWebPricingEntry>,
): GiftBundle[] =>
  bundles.map((bundle) => {
    const entry = entries.get(bundle.id);
    if (!entry) return bundle;
    return {
      ...bundle,
      ...ON_THE_WEB,
      currentPrice: entry.webPrice,
      originalPrice: entry.strikethroughPrice,
      savingsAmount: entry.savingsAmount,
      badge: bundle.badge ?? 'SAVE',
    };
  });
