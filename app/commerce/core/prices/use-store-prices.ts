import { useCallback, useEffect, useMemo, useState } from 'react';
import { InAppPurchase, type InAppPurchaseBridge } from '../bridge';
import { giftPrices, type PriceCache, subPrices, useStorePriceDoubts } from './price-cache';
import type { StorePriceMap } from './sku-keys';
import { useStoreRepeats } from './store-repeats';

export interface StorePricesOptions {
  skuKey: string;
  /** True if the device can buy through the store. Otherwise the store isn't queried and `prices` is null. */
  enabled: boolean;
  iap?: InAppPurchaseBridge;
}

export interface StorePrices {
  /** The store's prices; null until the store has responded. */
  prices: StorePriceMap | null;
  loading: boolean;
  error: unknown;
  querySucceeded: boolean;
  /** True if the store responded, but priced no offer. */
  unavailable: boolean;
  /** Requests the prices again, unless fresh ones are cached. */
  retry(): void;
}

const NOTHING_TO_PRICE: StorePriceMap = new Map();

interface StoreResponse {
  request: unknown;
  repeats: number;
  prices?: StorePriceMap;
  error?: unknown;
}

function useStorePrices(cache: PriceCache, options: StorePricesOptions): StorePrices {
  const { skuKey, enabled, iap = InAppPurchase } = options;
  const [attempt, setAttempt] = useState(0);
  const doubts = useStorePriceDoubts();
  const request = useMemo(() => {
    if (!enabled) return null;
    const known = skuKey ? cache.read(skuKey) : NOTHING_TO_PRICE;
    // What shows until the store has responded. So the list doesn't empty when a promotion ends.
    return { attempt, doubts, known, meanwhile: known ?? cache.derive(skuKey) };
  }, [cache, skuKey, enabled, attempt, doubts]);
  const [response, setResponse] = useState<StoreResponse>();
  const current = response?.request === request ? response : undefined;
  const repeats = useStoreRepeats(current?.error ? current.repeats : null);
  useEffect(() => {
    if (!request || request.known) return;
    let isCurrent = true;
    cache.fetch(skuKey, iap).then(
      (prices) => isCurrent && setResponse({ request, repeats, prices }),
      (error) =>
        isCurrent && setResponse({ request, repeats, error: error ?? new Error('The store failed') }),
    );
    return () => {
      isCurrent = false;
    };
  }, [cache, request, repeats, skuKey, iap]);

  const retry = useCallback(() => setAttempt((count) => count + 1), []);
  const prices = current?.prices ?? request?.meanwhile ?? null;
  return {
    prices,
    loading: enabled && !prices && !current,
    error: current?.error ?? null,
    querySucceeded: prices !== null,
    unavailable: current?.prices?.size === 0,
    retry,
  };
}

/** The store prices for a key of `buildSubSkuKey`. Prewarmed prices are there at the first render. */
export const useAndroidSubscriptionPricing = (options: StorePricesOptions): StorePrices =>
  useStorePrices(subPrices, options);

/** The store prices for a key of `buildGiftSkuKey`. Prewarmed prices are there at the first render. */
export const useAndroidGiftPricing = (options: StorePricesOptions): StorePrices =>
  useStorePrices(giftPrices, options);
