import { useCallback, useEffect, useMemo, useState } from 'react';
import { useKeyedState } from '#app/platform';
import type { InAppPurchaseBridge, StorePricesRequest, StorePricingDetail } from '../bridge';
import { useStorePriceDoubts } from './price-cache';
import { useStoreRecovery } from './store-recovery';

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
  const [response, setResponse] = useKeyedState<{ details?: StorePricingDetail[]; error?: unknown } | null>(
    run,
    null,
  );
  const doubts = useStorePriceDoubts();
  // biome-ignore lint/correctness/useExhaustiveDependencies: prices in doubt are asked for again
  useEffect(() => {
    if (!run) return;
    let isCurrent = true;
    iap
      .getSkuToPricingDetails(JSON.parse(run.json))
      .then(
        ({ success, pricingDetails }) =>
          success ? { details: pricingDetails } : { error: new Error(failureMessage) },
        (error) => ({ error: error ?? new Error(failureMessage) }),
      )
      .then((next) => isCurrent && setResponse(next));
    return () => {
      isCurrent = false;
    };
  }, [run, doubts, iap, failureMessage, setResponse]);
  const retry = useCallback(() => setAttempt((count) => count + 1), []);
  useStoreRecovery(() => {
    if (response?.error) retry();
  });
  return {
    details: response?.details,
    error: response?.error ?? null,
    loading: run !== null && response === null,
    retry,
  };
}
