import { clock, noop } from '#app/platform';
import { InAppPurchase, type InAppPurchaseBridge } from '../bridge';
import { giftPrices, isFresh, type PriceCache, subPrices } from './price-cache';

let eligibility: { eligible: boolean; at: number } | null = null;
let checkInFlight: Promise<void> | null = null;

/** Checks whether the device can buy, and caches the result, "not eligible" too. */
async function warmEligibility(iap: InAppPurchaseBridge): Promise<boolean> {
  if (eligibility && isFresh(eligibility)) return eligibility.eligible;
  checkInFlight ??= iap
    .checkEligibility()
    .then(({ eligible }) => ({ eligible, at: clock().now() }))
    .catch(() => null)
    .then((entry) => {
      eligibility = entry;
      checkInFlight = null;
    });
  await checkInFlight;
  return eligibility?.eligible ?? false;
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

export const getPrewarmedEligibility = (): true | null =>
  eligibility?.eligible && isFresh(eligibility) ? true : null;
export const getPrewarmedSubPricing = subPrices.read;
