import { useEffect, useRef } from 'react';
import type { DataFetchError } from '#app/commerce/core';
import {
  type CommerceSession,
  type GiftBundle,
  productFields,
  type SubscriptionPurchaseOption,
  type SupportMode,
  sessionFields,
} from '#app/commerce/subscriptions';
import { usePlatformOrNull, useTrack } from '#app/platform';
import {
  MobileSubAction,
  SubLocation,
  trackMobileCommerceAurixlinkClick,
  trackMobileCommerceGiftMenuSelect,
  trackMobileCommerceMultimonthValueSelect,
  trackMobileCommerceProductError,
  trackMobileCommerceStart,
  trackMobileCommerceSubscribeMenuSelect,
  trackMobileCommerceTermsOfSale,
  trackMobileSubscribeButton,
} from '#app/telemetry';

const AVAILABILITY = { name: 'SupportPanel', category: 'monetization' };

/** Sends the session's start event, unless the opener has. */
export function useCommerceStart(session: CommerceSession, mode: SupportMode, hasStarted = false): void {
  const track = useTrack();
  const isSent = useRef(hasStarted);
  useEffect(() => {
    if (isSent.current) return;
    isSent.current = true;
    trackMobileCommerceStart(track, sessionFields(session, mode));
  }, [track, session, mode]);
}

/** Reports the first time that the panel loads, and the first time that it fails to. */
export function useAvailabilityTracking(
  session: CommerceSession,
  mode: SupportMode,
  { loading, error }: { loading: boolean; error: DataFetchError | null },
): void {
  const analytics = usePlatformOrNull()?.analytics;
  const reported = useRef({ loaded: false, failed: false });
  useEffect(() => {
    const outcome = error ? 'failed' : 'loaded';
    if (!analytics || loading || reported.current[outcome]) return;
    reported.current[outcome] = true;
    analytics.trackAvailability({ ...AVAILABILITY, is_available: !error, reason: error?.detail });
    if (error)
      trackMobileCommerceProductError(analytics.track, {
        ...sessionFields(session, mode),
        failureReason: error.type,
      });
  }, [analytics, session, mode, loading, error]);
}

/** The events of the panel's controls. Without analytics they do nothing. */
export function usePanelEvents(session: CommerceSession, channelLogin: string) {
  const track = useTrack();
  const { chatMode: _chatMode, ...withoutChatMode } = session;
  const trackButton = (action: MobileSubAction) =>
    trackMobileSubscribeButton(track, {
      action,
      channelLogin,
      channelId: session.channelId,
      isSubscribed: session.isSubscribed,
      subLocation: SubLocation.TheatreMode,
      mobileCommerceSessionId: session.commerceSessionId,
    });
  return {
    modeSwitch(mode: SupportMode, firstOffer: SubscriptionPurchaseOption | GiftBundle | undefined) {
      const isGift = mode === 'gift';
      const trackSelect = isGift ? trackMobileCommerceGiftMenuSelect : trackMobileCommerceSubscribeMenuSelect;
      trackSelect(track, {
        ...sessionFields(withoutChatMode, mode),
        ...(firstOffer && productFields(firstOffer)),
      });
      trackButton(isGift ? MobileSubAction.GiftSubMenuClick : MobileSubAction.SubscribeMenuClick);
    },
    subscriptionSelect: (option: SubscriptionPurchaseOption) =>
      trackMobileCommerceMultimonthValueSelect(track, {
        ...sessionFields(session, 'subscribe'),
        ...productFields(option),
      }),
    termsOfSale(mode: SupportMode) {
      trackMobileCommerceTermsOfSale(track, sessionFields(withoutChatMode, mode));
      trackButton(MobileSubAction.TermsOfSaleClick);
    },
    aurixLink: () => trackMobileCommerceAurixlinkClick(track, sessionFields(withoutChatMode, 'subscribe')),
  };
}
