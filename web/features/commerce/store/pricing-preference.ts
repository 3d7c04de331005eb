import { useState } from 'react';
import { getPluginPlatform, useLocalStorage, useViewerCountry } from '#web/platform';

const PREFERENCE_KEY = 'mweb-native-pricing-preference';

const PRICING_PLATFORMS = { ios: 'IOS', android: 'ANDROID', web: 'WEB' } as const;

/** Whether a page prices in the platform store's terms or the web's. Only viewers in the US get to choose. */
export function useNativePricingPreference() {
  const [detectedPlatform] = useState(() => PRICING_PLATFORMS[getPluginPlatform()]);
  const isNativePlatform = detectedPlatform !== 'WEB';
  const { country } = useViewerCountry();
  const [stored, store] = useLocalStorage<unknown>(PREFERENCE_KEY, isNativePlatform);
  const useInAppPricing = typeof stored === 'boolean' ? stored : isNativePlatform;
  const setUseInAppPricing: (value: boolean) => void = store;
  const activePlatform = country === 'US' && !useInAppPricing ? PRICING_PLATFORMS.web : detectedPlatform;
  return { activePlatform, detectedPlatform, isNativePlatform, useInAppPricing, setUseInAppPricing };
}
