import { clock } from '#app/platform';
import type { InAppPurchaseBridge, StorePricingDetail, StoreProductType, StoreSku } from '../bridge';
import {
  giftSkuEntryToRequest,
  mapGiftPricing,
  mapSubPricing,
  parseGiftSkuKey,
  parseSubSkuKey,
  type StorePriceMap,
  subSkuEntryToRequest,
} from './sku-keys';

export const PREWARM_TTL_MS = 600_000;

export const isFresh = ({ at }: { at: number }): boolean => clock().now() - at <= PREWARM_TTL_MS;

/** The store prices of one product type, by SKU key. */
export interface PriceCache {
  /** Returns a copy of the cached prices; null when there are none or they are stale. */
  read(key: string): StorePriceMap | null;
  /** Asks the store once and keeps the prices, if there are any. Rejects when the store fails. */
  fetch(key: string, iap: InAppPurchaseBridge): Promise<StorePriceMap>;
  /** The keys that a prewarm is fetching. */
  warming: Set<string>;
}

function createPriceCache<Entry>(
  productType: StoreProductType,
  parse: (key: string) => Entry[],
  toRequest: (entry: Entry) => StoreSku,
  toPrices: (entries: Entry[], details: StorePricingDetail[]) => StorePriceMap,
): PriceCache {
  const kept = new Map<string, { prices: StorePriceMap; at: number }>();
  const warming = new Set<string>();
  function sweepExpired() {
    for (const [key, entry] of kept) if (!isFresh(entry)) kept.delete(key);
  }
  return {
    warming,
    read(key) {
      sweepExpired();
      const entry = kept.get(key);
      return entry ? new Map(entry.prices) : null;
    },
    async fetch(key, iap) {
      const entries = parse(key);
      const response = await iap.getSkuToPricingDetails({ skus: entries.map(toRequest), productType });
      if (!response.success) throw new Error(`The store could not price "${productType}"`);
      const prices = toPrices(entries, response.pricingDetails);
      sweepExpired();
      if (prices.size > 0) kept.set(key, { prices, at: clock().now() });
      return prices;
    },
  };
}

export const subPrices = createPriceCache(
  'recurringSub',
  parseSubSkuKey,
  subSkuEntryToRequest,
  mapSubPricing,
);
export const giftPrices = createPriceCache(
  'communityGift',
  parseGiftSkuKey,
  giftSkuEntryToRequest,
  mapGiftPricing,
);
