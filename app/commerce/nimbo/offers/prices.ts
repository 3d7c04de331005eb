import { type BillingPlatform, percentOff, type StorePriceMap } from '../../core';
import { getOfferDiscountPercent, isEligible, isOfferFreeTrial } from './promotions';
import type { NimboOffer, Offers } from './query';

export interface NimboPrice {
  currency: string;
  exponent: number;
  priceInMinor: number;
  isTaxInclusive: boolean;
}

type MaybePrices = StorePriceMap | null | undefined;

export const previewPriceOf = (offer: NimboOffer | undefined) =>
  offer?.listing?.chargeModel?.internal?.previewPrice;

function fixedPricingOf(offer: NimboOffer | undefined) {
  const pricing = previewPriceOf(offer)?.productPricing;
  return pricing?.__typename === 'FixedPricing' ? pricing : undefined;
}

/** What an offer costs now and, under a promotion, without it: by the store on Android, else by its preview. */
function pricesOf(
  offer: NimboOffer | undefined,
  platform: BillingPlatform,
  storePrices: MaybePrices,
): { current?: NimboPrice; regular?: NimboPrice } {
  if (platform === 'ANDROID') {
    const entry = offer && storePrices?.get(offer.id);
    if (!entry) return {};
    const { currencyCode: currency, exponent, normalizedPrice, regularNormalizedPrice } = entry;
    const current = { currency, exponent, isTaxInclusive: true, priceInMinor: normalizedPrice };
    return {
      current,
      regular:
        regularNormalizedPrice === undefined
          ? undefined
          : { ...current, priceInMinor: regularNormalizedPrice },
    };
  }
  const preview = previewPriceOf(offer);
  const pricing = fixedPricingOf(offer);
  if (!preview?.currency || !pricing) return {};
  const regular = {
    currency: preview.currency,
    exponent: preview.exponent ?? 2,
    isTaxInclusive: preview.isTaxInclusive ?? false,
    priceInMinor: pricing.price ?? 0,
  };
  return pricing.discount
    ? { current: { ...regular, priceInMinor: pricing.discount.price ?? regular.priceInMinor }, regular }
    : { current: regular };
}

export const getNimboOfferPrice = (
  offer: NimboOffer | undefined,
  platform: BillingPlatform,
  storePrices?: MaybePrices,
) => pricesOf(offer, platform, storePrices).current;

export const getNimboOfferOriginalPrice = (
  offer: NimboOffer | undefined,
  platform: BillingPlatform,
  storePrices?: MaybePrices,
) => pricesOf(offer, platform, storePrices).regular;

export function getNimboOfferDiscountPercent(
  offer: NimboOffer | undefined,
  platform: BillingPlatform,
  storePrices?: MaybePrices,
): number | undefined {
  const stated = getOfferDiscountPercent(offer);
  if (stated !== undefined || platform !== 'ANDROID') return stated;
  const { current, regular } = pricesOf(offer, platform, storePrices);
  return current && regular?.priceInMinor
    ? percentOff(regular.priceInMinor, current.priceInMinor)
    : undefined;
}

export function nimboOfferDurationMonths(offer: NimboOffer | undefined): number | undefined {
  const interval = offer?.listing?.chargeModel?.internal?.plan?.interval;
  if (interval?.unit === 'MONTHS' && interval.duration > 0) return interval.duration;
  const months = Number.parseInt(offer?.tagBindings?.find(({ key }) => key === 'interval')?.value ?? '', 10);
  return months > 0 ? months : undefined;
}

/** The cheapest item; of equally cheap ones, the first. */
const cheapest = <Item>(items: Item[], costOf: (item: Item) => number): Item | undefined =>
  items.reduce((best, item) => (best && costOf(best) <= costOf(item) ? best : item), items[0]);

/** The cheapest offer, eligible or not. */
export function selectNimboTrayOffer(
  offers: Offers<NimboOffer>,
  platform: BillingPlatform,
  storePrices?: MaybePrices,
): NimboOffer | undefined {
  return cheapest(offers?.filter((offer) => offer !== null) ?? [], (offer) => {
    if (platform === 'ANDROID' && storePrices?.size) {
      return storePrices.get(offer.id)?.normalizedPrice ?? Number.POSITIVE_INFINITY;
    }
    const pricing = fixedPricingOf(offer);
    return pricing?.discount?.total ?? pricing?.total ?? 0;
  });
}

/** What the website charges per month for the same plan as `inAppOffer`. */
export function getNimboTrayWebPrice(
  webOffers: Offers<NimboOffer>,
  inAppOffer: NimboOffer | undefined,
): NimboPrice | undefined {
  const months = nimboOfferDurationMonths(inAppOffer);
  const inApp = getNimboOfferPrice(inAppOffer, 'WEB');
  if (!months || !inApp) return undefined;
  const comparable = (webOffers ?? [])
    .filter((offer) => offer !== null)
    .filter(isEligible)
    .filter(
      (offer) =>
        nimboOfferDurationMonths(offer) === months &&
        isOfferFreeTrial(offer) === isOfferFreeTrial(inAppOffer),
    )
    .flatMap((offer) => getNimboOfferPrice(offer, 'WEB') ?? [])
    .filter(
      ({ currency, exponent, priceInMinor }) =>
        currency === inApp.currency && exponent === inApp.exponent && priceInMinor > 0,
    );
  const best = cheapest(comparable, (price) => price.priceInMinor);
  return best && { ...best, priceInMinor: Math.round(best.priceInMinor / months) };
}
