import type { InAppPurchaseBridge } from '../../core';

let known: { countryCode?: string } | null = null;

/** The country of the store account, as far as the store has said. */
export const knownStoreCountry = () => known;

/** Asks the store each time, because the phone can get another account while the app runs. */
export async function askStoreCountry(iap: InAppPurchaseBridge) {
  known = await iap.getAppStoreCountryCode();
  return known;
}
