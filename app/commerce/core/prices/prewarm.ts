import { useStore } from 'zustand';
import { createStore } from 'zustand/vanilla';
import { clock, noop } from '#app/platform';
import { InAppPurchase, type InAppPurchaseBridge } from '../bridge';
import { giftPrices, isFresh, type PriceCache, subPrices } from './price-cache';

interface Eligibility {
  eligible: boolean;
  at: number;
}

const eligibility = createStore<Eligibility | null>(() => null);
let checkInFlight: Promise<void> | null = null;

/** Checks whether the device can buy, and caches the result, "not eligible" too. */
async function warmEligibility(iap: InAppPurchaseBridge): Promise<boolean> {
  const known = eligibility.getState();
  if (known && isFresh(known)) return known.eligible;
  checkInFlight ??= iap
    .checkEligibility()
    .then(({ eligible }) => ({ eligible, at: clock().now() }))
    .catch(() => null)
    .then((entry) => {
      eligibility.setState(entry, true);
      checkInFlight = null;
    });
  await checkInFlight;
  return eligibility.getState()?.eligible ?? false;
}

async function warmPrices(iap: InAppPurchaseBridge, cache: PriceCache, key: string): Promise<void> {
  if (key && !cache.read(key)) await cache.fetch(key, iap, true).catch(noop);
}

export interface PrewarmRequest {
  subSkuKey: string;
  giftSkuKey: string;
  iap?: InAppPurchaseBridge;
}

/** Fetches eligibility and store prices ahead of time. Failures are silent: screens fetch what is missing. */
export async function prewarmAndroidPricing(request: PrewarmRequest): Promise<void> {
  const { subSkuKey, giftSkuKey, iap = InAppPurchase } = request;
  if (!iap.isAvailable || !(await warmEligibility(iap))) return;
  await Promise.all([warmPrices(iap, subPrices, subSkuKey), warmPrices(iap, giftPrices, giftSkuKey)]);
}

const isKnownEligible = (known: Eligibility | null): boolean => known?.eligible === true && isFresh(known);

/**
 * Whether a prewarm has found that the device can buy. Read as a store's state, because React drops the effects of a render
 * for which it knows no reason: the prices would never be asked for.
 */
export const usePrewarmedEligibility = (): boolean => useStore(eligibility, isKnownEligible);
export const getPrewarmedSubPricing = subPrices.read;
