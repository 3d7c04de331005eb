import type { StorePricingDetail, StoreSku } from '../bridge';

/** One offer's price in the store. */
export interface StorePricing extends Omit<StorePricingDetail, 'sku' | 'exponent'> {
  exponent: number;
}

/** The store's prices by offer id. */
export type StorePriceMap = ReadonlyMap<string, StorePricing>;

type Maybe<T> = T | null | undefined;

interface SoldOffer {
  id: string;
  listing?: Maybe<{
    chargeModel?: Maybe<{ external?: Maybe<{ provider: string; previewSKU?: Maybe<string> }> }>;
  }>;
  promotion?: Maybe<{ googlePromotionReference?: Maybe<string>; promotionalSKU?: Maybe<string> }>;
}

interface SoldProduct {
  offers?: Maybe<readonly Maybe<SoldOffer>[]>;
  gifting?: Maybe<{ community?: Maybe<readonly { offer?: Maybe<SoldOffer> }[]> }>;
}

type PricingData = Maybe<{ user?: Maybe<{ subscriptionProducts?: Maybe<readonly Maybe<SoldProduct>[]> }> }>;

export type SubSkuEntry = [sku: string, offerId: string, promotionReference: string | null];
export type GiftSkuEntry = [
  offerId: string,
  sku: string,
  promotionalSku: string | null,
  promotionReference?: string,
];

/** The SKU of an offer that the platform store sells. */
export function storeSkuOf(offer: Maybe<Pick<SoldOffer, 'listing'>>): string | undefined {
  const external = offer?.listing?.chargeModel?.external;
  return (external?.provider === 'google' && external.previewSKU) || undefined;
}

const productsOf = (data: PricingData) => data?.user?.subscriptionProducts ?? [];
const toKey = (entries: unknown[]) => (entries.length > 0 ? JSON.stringify(entries) : '');

/** Names the store SKUs of a channel's subscription offers in one text; empty when there are none. */
export const buildSubSkuKey = (data: PricingData): string =>
  toKey(
    productsOf(data)
      .flatMap((product) => product?.offers ?? [])
      .flatMap((offer): SubSkuEntry[] => {
        const sku = storeSkuOf(offer);
        return offer && sku ? [[sku, offer.id, offer.promotion?.googlePromotionReference ?? null]] : [];
      }),
  );

/** Names the store SKUs of a channel's community gift offers in one text; empty when there are none. */
export const buildGiftSkuKey = (data: PricingData, withPromotionReference = false): string =>
  toKey(
    productsOf(data)
      .flatMap((product) => product?.gifting?.community ?? [])
      .flatMap(({ offer }): GiftSkuEntry[] => {
        const sku = storeSkuOf(offer);
        if (!offer || !sku) return [];
        const reference = withPromotionReference && offer.promotion?.googlePromotionReference;
        return [
          reference
            ? [offer.id, sku, null, reference]
            : [offer.id, sku, offer.promotion?.promotionalSKU ?? null],
        ];
      }),
  );

export const parseSubSkuKey = (key: string): SubSkuEntry[] => (key ? JSON.parse(key) : []);
export const parseGiftSkuKey = (key: string): GiftSkuEntry[] => (key ? JSON.parse(key) : []);

export const subSkuEntryToRequest = ([sku, , reference]: SubSkuEntry): StoreSku =>
  reference ? { sku, googlePromotionReference: reference } : { sku };

export function giftSkuEntryToRequest([, sku, promotionalSKU, reference]: GiftSkuEntry): StoreSku {
  if (reference) return { sku, googlePromotionReference: reference };
  return promotionalSKU ? { sku, promotionalSKU } : { sku };
}

/**
 * Converts a price of the store. The result has a regular price only if the viewer pays less than that: then the store
 * grants them the promotion. In a country whose prices are out of step, one can cost more: it is left out.
 */
export function toStorePricing({ sku: _sku, exponent, ...price }: StorePricingDetail): StorePricing {
  const { normalizedPrice, regularRawPrice } = price;
  // A host may send 0 for none.
  const regular = price.regularNormalizedPrice || normalizedPrice;
  return {
    ...price,
    ...(regular < normalizedPrice && { normalizedPrice: regular, rawPrice: regularRawPrice }),
    regularNormalizedPrice: regular > normalizedPrice ? regular : undefined,
    exponent: Number.parseInt(exponent, 10),
  };
}

/** Assigns the store's prices to subscription offers. Of two offers with one SKU, only the later gets the price. */
export function mapSubPricing(entries: SubSkuEntry[], details: StorePricingDetail[]): StorePriceMap {
  const offerIds = new Map(entries.map(([sku, offerId]) => [sku, offerId]));
  const prices = new Map<string, StorePricing>();
  for (const detail of details) {
    const offerId = offerIds.get(detail.sku);
    if (offerId !== undefined) prices.set(offerId, toStorePricing(detail));
  }
  return prices;
}

/** Assigns the store's prices to gift offers. Offers that share a SKU all get its price. */
export function mapGiftPricing(entries: GiftSkuEntry[], details: StorePricingDetail[]): StorePriceMap {
  const prices = new Map<string, StorePricing>();
  for (const [offerId, sku] of entries) {
    const detail = details.find((candidate) => candidate.sku === sku);
    if (detail) prices.set(offerId, toStorePricing(detail));
  }
  return prices;
}
