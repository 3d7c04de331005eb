import { View } from 'react-native';
import { useSpeaking, useTurn } from '#app/components';
import { useTrack } from '#app/platform';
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
  /** The key whose offer was dismissed last. It mustn't return with its ad, wherever that shows next. */
  dismissedKey: string | undefined;
  onDismiss(adKey: string): void;
  /** Whether the offer lies over the video, and must leave sooner. */
  isOverVideo?: boolean;
}

/**
 * Offers Nimbo beside a display ad, for a limited time, once no other prompt shows. Its button opens the tray of
 * `registerNimboSdaOpenTray`.
 */
export function SDAUpsell({ adKey, dismissedKey, onDismiss, isOverVideo = false }: SDAUpsellProps) {
  const track = useTrack();
  const { show, isFreeTrial, discountPercent } = useNimboUpsell(deviceBillingPlatform(), adKey !== null);
  const isDismissed = adKey === dismissedKey;
  const isShown = useTurn('offer', 'nimbo', show && !isDismissed);
  useSDAUpsellDismissAnnouncement(isShown, isDismissed);

  const dismiss = () => adKey !== null && onDismiss(adKey);
  const focusProps = useSpeaking(isShown ? adKey : null, dismiss, useSDAUpsellAutoDismissMs(isOverVideo));

  function openTray() {
    if (!requestNimboSdaOpenTray()) return;
    trackNimboMenuInteraction(track, {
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
          onDismiss={dismiss}
        />
      </View>
    </SDAUpsellReflow>
  );
}
