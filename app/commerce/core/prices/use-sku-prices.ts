import { useCallback, useEffect, useMemo, useState } from 'react';
import { useKeyedState } from '#app/platform';
import type { InAppPurchaseBridge, StorePricesRequest, StorePricingDetail } from '../bridge';
import { useStorePriceDoubts } from './price-cache';
import { useStoreRepeats } from './store-repeats';

interface SkuResponse {
  repeats: number;
  details?: StorePricingDetail[];
  error?: unknown;
}

/**
 * Asks the store for prices without caching them: for products whose promotion depends on the viewer. `request` is
 * compared by value; null asks nothing. A response to an earlier request is dropped.
 */
export function useSkuPrices(
  request: StorePricesRequest | null,
  iap: InAppPurchaseBridge,
  failureMessage: string,
) {
  const [attempt, setAttempt] = useState(0);
  const json = request && JSON.stringify(request);
  const run = useMemo(() => (json ? { json, attempt } : null), [json, attempt]);
  const [response, setResponse] = useKeyedState<SkuResponse | null>(run, null);
  const repeats = useStoreRepeats(response?.error ? response.repeats : null);
  const doubts = useStorePriceDoubts();
  // biome-ignore lint/correctness/useExhaustiveDependencies: prices in doubt are asked for again
  useEffect(() => {
    if (!run) return;
    let isCurrent = true;
    iap
      .getSkuToPricingDetails(JSON.parse(run.json))
      .then(
        ({ success, pricingDetails }): Omit<SkuResponse, 'repeats'> =>
          success ? { details: pricingDetails } : { error: new Error(failureMessage) },
        (error) => ({ error: error ?? new Error(failureMessage) }),
      )
      .then(
        (next) =>
          isCurrent &&
          // The first of several failures in a row stays, so that it is told and reported once.
          setResponse((before) => ({ ...(before?.error && next.error ? before : next), repeats })),
      );
    return () => {
      isCurrent = false;
    };
  }, [run, repeats, doubts, iap, failureMessage, setResponse]);
  const retry = useCallback(() => setAttempt((count) => count + 1), []);
  return {
    details: response?.details,
    error: response?.error ?? null,
    loading: run !== null && response === null,
    retry,
  };
}
