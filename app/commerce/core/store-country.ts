import { useEffect, useMemo } from 'react';
import { clock, useKeyedState } from '#app/platform';
import { InAppPurchase, type InAppPurchaseBridge } from './bridge';
import { isFresh, storePriceDoubts } from './prices/price-cache';
import { useStoreRepeats } from './prices/store-repeats';

let known: { country: string; at: number; doubts: number } | null = null;
let question: Promise<string> | null = null;

async function ask(iap: InAppPurchaseBridge): Promise<string> {
  const doubts = storePriceDoubts();
  const { countryCode = '' } = await iap.getAppStoreCountryCode();
  known = { country: countryCode.toUpperCase(), at: clock().now(), doubts };
  return known.country;
}

/**
 * The country of the viewer's store account, in capitals; empty if the store names none. It is kept for as long as the
 * store's prices are, because the phone can get another account while the app runs. Rejects when the store fails.
 */
export async function askStoreCountry(iap: InAppPurchaseBridge = InAppPurchase): Promise<string> {
  if (known && isFresh(known) && known.doubts === storePriceDoubts()) return known.country;
  question ??= ask(iap).finally(() => {
    question = null;
  });
  return question;
}

/**
 * The country of the viewer's store account: undefined until the store has answered, null if it has failed. Then it is asked
 * again for as long as the caller can be seen. Once the country is known, the first render has it: what came later would push
 * the prices away under the finger.
 */
export function useStoreCountry({
  iap = InAppPurchase,
  enabled = true,
}: {
  iap?: InAppPurchaseBridge;
  enabled?: boolean;
} = {}): string | null | undefined {
  const run = useMemo(() => (enabled ? { iap, expected: known?.country } : null), [iap, enabled]);
  const [country, setCountry] = useKeyedState<string | null | undefined>(run, run?.expected);
  const [failedAt, setFailedAt] = useKeyedState<number | null>(run, null);
  const repeats = useStoreRepeats(failedAt);
  useEffect(() => {
    if (!run) return;
    let isCurrent = true;
    askStoreCountry(run.iap).then(
      (answer) => isCurrent && setCountry(answer),
      () => {
        if (!isCurrent) return;
        // A store that fails now may have named its country before.
        setCountry((expected) => expected ?? null);
        setFailedAt(repeats);
      },
    );
    return () => {
      isCurrent = false;
    };
  }, [run, repeats, setCountry, setFailedAt]);
  return country;
}
