import { useEffect, useState } from 'react';
import { View } from 'react-native';
import { useInUse, useTurn } from '#app/components';
import { clock, usePlatformOrNull } from '#app/platform';
import { NimboAction, trackNimboMenuInteraction } from '#app/telemetry';
import { deviceBillingPlatform } from '../../core';
import { useNimboUpsell } from '../offers';
import { requestNimboSdaOpenTray, SDA_UPSELL_CTA_LOCATION } from '../slots';
import { SDAUpsellBanner } from './banner';
import { useSDAUpsellAutoDismissMs, useSDAUpsellDismissAnnouncement } from './hooks';
import { SDAUpsellReflow } from './reflow';

export interface SDAUpsellProps {
  /** Names the display ad or break on screen; null without one. Each key gets one offer. */
  adKey: string | null;
  /** Whether the offer lies over the video, and must leave sooner. */
  isOverVideo?: boolean;
}

/**
 * Offers Nimbo beside a display ad, for a limited time, once no other prompt shows. Its button opens the tray of
 * `registerNimboSdaOpenTray`.
 */
export function SDAUpsell({ adKey, isOverVideo = false }: SDAUpsellProps) {
  const analytics = usePlatformOrNull()?.analytics;
  const { show, isFreeTrial, discountPercent } = useNimboUpsell(deviceBillingPlatform(), adKey !== null);
  // Kept while `adKey` is null, so that a dismissed offer doesn't return with its ad after an ad break or docking.
  const [dismissedKey, setDismissedKey] = useState<string>();
  const isDismissed = adKey === dismissedKey;
  const isShown = useTurn('offer', 'nimbo', show && !isDismissed);
  const shownKey = isShown ? adKey : null;
  useSDAUpsellDismissAnnouncement(isShown, isDismissed);

  const autoDismissMs = useSDAUpsellAutoDismissMs(isOverVideo);
  const { isInUse, focusProps } = useInUse();
  useEffect(() => {
    if (shownKey === null || isInUse) return;
    const timer = clock().setTimeout(() => setDismissedKey(shownKey), autoDismissMs);
    return () => clock().clearTimeout(timer);
  }, [shownKey, autoDismissMs, isInUse]);

  function openTray() {
    if (!requestNimboSdaOpenTray() || !analytics) return;
    trackNimboMenuInteraction(analytics.track, {
      action: NimboAction.GetNimbo,
      ctaLocation: SDA_UPSELL_CTA_LOCATION,
      isFreeTrial,
    });
  }
  return (
    <SDAUpsellReflow active={isShown} testID="sda-upsell">
      <View {...focusProps}>
        <SDAUpsellBanner
          isFreeTrial={isFreeTrial}
          discountPercent={discountPercent}
          onPress={openTray}
          onDismiss={() => setDismissedKey(adKey ?? undefined)}
        />
      </View>
    </SDAUpsellReflow>
  );
}
