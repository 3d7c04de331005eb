import { useEffect } from 'react';
import { clock, useKeyedState, useLatestRef, usePlatformOrNull } from '#app/platform';
import { NimboAction, trackNimboMenuInteraction } from '#app/telemetry';
import { deviceBillingPlatform } from '../../core';
import { useNimboUpsell } from '../offers';
import { requestNimboSdaOpenTray } from '../slots';
import { SDAUpsellBanner } from './banner';
import { useSDAUpsellAutoDismissMs, useSDAUpsellDismissAnnouncement } from './hooks';
import { SDAUpsellReflow } from './reflow';

export const CTA_LOCATION = 'sda_upsell';

export interface SDAUpsellProps {
  /** Names the display ad on screen; null without one. Each ad gets one offer. */
  adKey: string | null;
  /** Lets the stage make room for the banner. */
  onShownChange?(isShown: boolean): void;
}

/** Offers Nimbo beside a display ad, and goes by itself. Its button opens the tray of `registerNimboSdaOpenTray`. */
export function SDAUpsell({ adKey, onShownChange }: SDAUpsellProps) {
  const analytics = usePlatformOrNull()?.analytics;
  const { show, isFreeTrial, discountPercent } = useNimboUpsell(deviceBillingPlatform(), adKey !== null);
  const [isDismissed, setDismissed] = useKeyedState(adKey, false);
  const isShown = show && !isDismissed;
  const shownKey = isShown ? adKey : null;
  useSDAUpsellDismissAnnouncement(isShown, isDismissed);

  const autoDismissMs = useSDAUpsellAutoDismissMs();
  useEffect(() => {
    if (shownKey === null) return;
    const timer = clock().setTimeout(() => setDismissed(true), autoDismissMs);
    return () => clock().clearTimeout(timer);
  }, [shownKey, autoDismissMs, setDismissed]);

  const latestOnShownChange = useLatestRef(onShownChange);
  useEffect(() => {
    if (!isShown) return;
    latestOnShownChange.current?.(true);
    return () => latestOnShownChange.current?.(false);
  }, [isShown, latestOnShownChange]);

  function openTray() {
    if (!requestNimboSdaOpenTray() || !analytics) return;
    trackNimboMenuInteraction(analytics.track, {
      action: NimboAction.GetNimbo,
      ctaLocation: CTA_LOCATION,
      isFreeTrial,
    });
  }
  return (
    <SDAUpsellReflow active={isShown} testID="sda-upsell">
      <SDAUpsellBanner
        isFreeTrial={isFreeTrial}
        discountPercent={discountPercent}
        onPress={openTray}
        onDismiss={() => setDismissed(true)}
      />
    </SDAUpsellReflow>
  );
}
