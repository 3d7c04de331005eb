import { InAppPurchase, isNativeAndroid, isUSStorefront } from '../bridge';
import { useStoreCountry } from '../store-country';

/**
 * Whether the rules of the phone's store allow a link to the website's checkout: only for a store account of the United
 * States. Undefined until the store has named its country, which can take seconds: show the store's prices without a link
 * then, and shield them where a late link would move them. With `enabled` false the store isn't asked.
 */
export function useMayLinkToCheckout(enabled = true): boolean | undefined {
  const hasStore = InAppPurchase.isAvailable;
  const country = useStoreCountry({ enabled: enabled && hasStore });
  if (!enabled) return undefined;
  // Some Android phones have no store, whose rules could hold. An iPhone always has one, even if the host has no module for it.
  if (!hasStore) return isNativeAndroid();
  return country === undefined ? undefined : country !== null && isUSStorefront(country);
}
