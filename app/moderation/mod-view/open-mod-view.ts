import { useState } from 'react';
import { hostNavigation } from '#app/host';
import { useAppNavigationOrNull } from '#app/navigation';
import { useFlagConfigurationReady, useMaybeFlagBoolean } from '#app/platform';

const MOD_VIEW_FLAG = 'mobile-mvr';

/** Whether the viewer gets the redesigned Rur Idud. The host's override is read once, on mount. */
export function useModViewEligibility(): boolean {
  const [override] = useState(() => hostNavigation.getModViewFlagOverride());
  return useMaybeFlagBoolean(MOD_VIEW_FLAG, false, override);
}

/** Returns a function that opens a channel's Rur Idud, the host's or the app's, and says whether it could. */
export function useOpenModView(channelID: string | null | undefined): () => boolean {
  const areFlagsReady = useFlagConfigurationReady();
  const isEligible = useModViewEligibility();
  const navigation = useAppNavigationOrNull();
  return () => {
    if (!channelID) return false;
    if (hostNavigation.canOpenModViewRedesign) {
      const areFlagsKnown = areFlagsReady || hostNavigation.getModViewFlagOverride() !== undefined;
      if (isEligible || !areFlagsKnown) return hostNavigation.openModViewRedesign(channelID);
    } else if (isEligible && navigation && hostNavigation.isAvailable) {
      navigation.navigate('ModView', { channelID });
      return true;
    }
    return hostNavigation.openModView(channelID);
  };
}
