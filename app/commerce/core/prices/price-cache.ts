import { useStore } from 'zustand';
import { createStore } from 'zustand/vanilla';
import { clock, noop } from '#app/platform';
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
const RETRY_DELAY_MS = 500;

export const isFresh = ({ at }: { at: number }): boolean => clock().now() - at <= PREWARM_TTL_MS;

/** How often the known prices have been put in doubt. */
const doubts = createStore(() => 0);

/**
 * Puts all known prices in doubt: a purchase has failed, perhaps because a price or the store's country has changed. What
 * shows prices asks the store again, and goes on showing the old ones until it has answered.
 */
export const doubtStorePrices = (): void => doubts.setState((count) => count + 1);

/** How often `doubtStorePrices` was called. What was asked for earlier is in doubt. */
export const storePriceDoubts = (): number => doubts.getState();

/** Changes whenever prices must be asked for again. */
export const useStorePriceDoubts = (): number => useStore(doubts);

/** The store prices of one product type, by SKU key. */
export interface PriceCache {
  /** Returns a copy of the cached prices; null when there are none, or they are stale or in doubt. */
  read(key: string): StorePriceMap | null;
  /**
   * Works out the prices for a key that the store hasn't been asked for from a fresh response for another key. That works
   * after an offer has gone or a promotion has ended. Null if a single price would be missing.
   */
  derive(key: string): StorePriceMap | null;
  /**
   * Asks the store and keeps the prices, if there are any. Whoever asks the same meanwhile shares the response. Rejects when
   * the store fails; with `isPrewarm` only once it has failed twice.
   */
  fetch(key: string, iap: InAppPurchaseBridge, isPrewarm?: boolean): Promise<StorePriceMap>;
}

interface StoreAnswer {
  skus: StoreSku[];
  details: StorePricingDetail[];
}

/** What the store's answer says about a SKU under the wanted promotion, or without one. Null if it doesn't say. */
function detailsOf(wanted: StoreSku, { skus, details }: StoreAnswer): StorePricingDetail[] | null {
  const isWanted = ({ sku }: { sku: string }) => sku === wanted.sku;
  const asked = skus.filter(isWanted);
  const found = details.filter(isWanted);
  const isUnchanged = (one: StoreSku) =>
    one.googlePromotionReference === wanted.googlePromotionReference &&
    one.promotionalSKU === wanted.promotionalSKU;
  if (asked.length > 0 && asked.every(isUnchanged)) return found;
  if (wanted.googlePromotionReference || wanted.promotionalSKU) return null;
  const promoted = found.find(({ regularNormalizedPrice }) => regularNormalizedPrice !== undefined);
  if (promoted?.regularNormalizedPrice === undefined) return null;
  const { regularNormalizedPrice: normalizedPrice, regularRawPrice: rawPrice, ...rest } = promoted;
  return [{ ...rest, normalizedPrice, rawPrice }];
}

function createPriceCache<Entry>(
  productType: StoreProductType,
  parse: (key: string) => Entry[],
  toRequest: (entry: Entry) => StoreSku,
  toPrices: (entries: Entry[], details: StorePricingDetail[]) => StorePriceMap,
): PriceCache {
  const kept = new Map<string, StoreAnswer & { prices: StorePriceMap; at: number; doubts: number }>();
  const inFlight = new Map<string, Promise<StorePriceMap>>();
  function sweepExpired() {
    for (const [key, entry] of kept) if (!isFresh(entry)) kept.delete(key);
  }
  async function ask(key: string, iap: InAppPurchaseBridge): Promise<StorePriceMap> {
    const askedAt = doubts.getState();
    const entries = parse(key);
    const skus = entries.map(toRequest);
    const { success, pricingDetails: details } = await iap.getSkuToPricingDetails({ skus, productType });
    if (!success) throw new Error(`The store could not price "${productType}"`);
    const prices = toPrices(entries, details);
    sweepExpired();
    if (prices.size > 0) kept.set(key, { skus, details, prices, at: clock().now(), doubts: askedAt });
    return prices;
  }
  async function askTwice(key: string, iap: InAppPurchaseBridge): Promise<StorePriceMap> {
    const prices = await ask(key, iap).catch(noop);
    if (prices && prices.size > 0) return prices;
    await new Promise<void>((resolve) => clock().setTimeout(resolve, RETRY_DELAY_MS));
    return ask(key, iap);
  }
  return {
    read(key) {
      sweepExpired();
      const entry = kept.get(key);
      return entry?.doubts === doubts.getState() ? new Map(entry.prices) : null;
    },
    derive(key) {
      sweepExpired();
      const entries = parse(key);
      for (const answer of [...kept.values()].reverse()) {
        const details = entries.map((entry) => detailsOf(toRequest(entry), answer));
        if (!details.includes(null))
          return toPrices(
            entries,
            details.flatMap((one) => one ?? []),
          );
      }
      return null;
    },
    fetch(key, iap, isPrewarm = false) {
      const question = `${doubts.getState()} ${key}`;
      const response =
        inFlight.get(question) ??
        (isPrewarm ? askTwice : ask)(key, iap).finally(() => inFlight.delete(question));
      inFlight.set(question, response);
      return response;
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
