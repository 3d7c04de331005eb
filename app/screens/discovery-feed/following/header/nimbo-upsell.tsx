/*
 * Shows a button if `useNimboUpsell` allows it, and keeps the tray that the button opens beside
 * it. A press creates a session id, tracks the start and the menu opening under it, and then opens
 * the tray with it.
 */
import { useIntl } from 'react-intl';
import { deviceBillingPlatform } from '#app/commerce/core';
import { NimboTray, useNimboUpsell, useOpenNimboTray } from '#app/commerce/nimbo';
import { Button, defineMessages } from '#app/components';
import { useTrack } from '#app/platform';
import {
  generateCommerceSessionId,
  MobileCommerceProductType,
  MobileCommerceSource,
  NimboAction,
  trackMobileCommerceStart,
  trackNimboMenuInteraction,
} from '#app/telemetry';

const SOURCE = MobileCommerceSource.FollowingTab;

const messages = defineMessages({
  offer: { id: 'Following.goAdFree', defaultMessage: 'Go Ad-Free' },
  trial: { id: 'Following.tryAdFree', defaultMessage: 'Try Ad-Free' },
});

interface NimboUpsellButtonProps {
  enabled: boolean;
  ctaLocation: string;
  testID: string;
}

/** Offers the ad-free membership to a viewer who may buy it, and opens its tray. */
export function NimboUpsellButton({ enabled, ctaLocation, testID }: NimboUpsellButtonProps) {
  const { formatMessage } = useIntl();
  const track = useTrack();
  // `enabled` goes into the hook, since hooks must run on every render and can't be skipped by an
  // early return.
  const { show, isFreeTrial } = useNimboUpsell(deviceBillingPlatform(), enabled);
  const { open, ...tray } = useOpenNimboTray();

  function onPress(): void {
    // One id for each press, shared by both events and the tray, so that they can be matched to
    // each other.
    const commerceSessionId = generateCommerceSessionId();
    // Without a tracker the events are dropped, but the tray still opens.
    if (track) {
      trackMobileCommerceStart(track, {
        commerceSessionId,
        source: SOURCE,
        productType: MobileCommerceProductType.Nimbo,
      });
      trackNimboMenuInteraction(track, {
        action: NimboAction.OpenMenu,
        ctaLocation,
        mobileCommerceSessionId: commerceSessionId,
      });
    }
    open(commerceSessionId);
  }

  // The tray stays outside the `show` condition, so it isn't unmounted with the button if the
  // offer goes away while it is open.
  return (
    <>
      {show && (
        <Button variant="secondary" size="small" onPress={onPress} testID={testID}>
          {formatMessage(isFreeTrial ? messages.trial : messages.offer)}
        </Button>
      )}
      <NimboTray {...tray} platform={deviceBillingPlatform()} source={SOURCE} ctaLocation={ctaLocation} />
    </>
  );
}
