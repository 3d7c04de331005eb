import { useEffect } from 'react';
import { useKeyedState } from '#app/platform';
import {
  InAppPurchase,
  type InAppPurchaseBridge,
  isNativeiOS,
  isUSStorefront,
  useAndroidIapEligibility,
} from '../core';

/** True until the store says that the device can't pay, and always on a device without a store. */
export function useDeviceCanBuyZibs(iap: InAppPurchaseBridge = InAppPurchase): boolean {
  const hasStore = iap.isAvailable;
  const { isEligible, isLoading, error } = useAndroidIapEligibility({ iap, isAndroid: hasStore });
  return !hasStore || isEligible || isLoading || error !== null;
}

/** Whether the iOS storefront is that of the United States. Always false on Android. */
export function useAppStoreUS(iap: InAppPurchaseBridge, enabled: boolean): boolean {
  const [isUS, setUS] = useKeyedState(iap, false);
  useEffect(() => {
    if (!enabled || !isNativeiOS()) return;
    iap
      .getAppStoreCountryCode()
      .then(
        ({ countryCode }) => isUSStorefront(countryCode?.toUpperCase()),
        () => false,
      )
      .then(setUS);
  }, [iap, enabled, setUS]);
  return isUS;
}
