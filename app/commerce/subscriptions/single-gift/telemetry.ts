import { useEffect, useState } from 'react';
import { clock, useLatestRef, usePlatformOrNull, useTrack } from '#app/platform';
import { buildStageDimensionProps, usePlayerTrackingStoreContextOrNull } from '#app/player';
import {
  type CommerceFields,
  type CommerceProductFields,
  type MobileCommerceChatMode,
  MobileCommerceProductType,
  type MobileCommerceSource,
  toMicrosString,
  trackMobileCommerceClose,
  trackMobileCommerceProductError,
  trackMobileCommerceProductLoaded,
  trackMobileCommerceStart,
  useLatencyParent,
} from '#app/telemetry';
import type { DataFetchError } from '../../core';
import type { SingleGiftOffer } from './offer';
import type { SingleGiftPricingState } from './use-pricing';

/** One opening of the single-gift sheet. */
export interface SingleGiftSession {
  commerceSessionId: string;
  source: MobileCommerceSource;
  channelID: string;
  channelLogin: string;
  chatMode?: MobileCommerceChatMode;
}

const AVAILABILITY = { name: 'SingleGiftingView', category: 'monetization' };
const LATENCY_MARK = {
  key: 'single-gift-panel-rendered',
  group: 'SingleGiftPanel',
  label: 'single gift panel render time',
  benchmark: 500,
};

export const singleGiftSessionFields = ({
  commerceSessionId,
  source,
  channelID,
}: SingleGiftSession): CommerceFields => ({
  commerceSessionId,
  source,
  productType: MobileCommerceProductType.SingleGift,
  channelId: channelID || undefined,
});

const singleGiftCommerceFields = (offer: SingleGiftOffer): CommerceProductFields => ({
  productId: offer.productID,
  offerId: offer.offerID,
  promotionId: offer.promotionID,
  currency: offer.currency,
  displayPrice: offer.displayPrice,
  normalizedPrice: offer.total,
  rawPrice: toMicrosString(offer.price, offer.exponent),
  quantity: 1,
});

/** Returns a function that is true for the first call with each name, until the caller unmounts. */
function useIsFirst(): (name: string) => boolean {
  const [seen] = useState(() => new Set<string>());
  return (name) => !seen.has(name) && Boolean(seen.add(name));
}

/** Sends start, product loaded and product error at most once per mount, and close on unmount. */
export function useSingleGiftCommerceTracking(
  session: SingleGiftSession,
  { loading, offer, error, hasData }: SingleGiftPricingState,
): void {
  const track = useTrack();
  const trackingStore = usePlayerTrackingStoreContextOrNull();
  const isFirst = useIsFirst();
  function commonFields(): CommerceFields {
    const stage = buildStageDimensionProps(trackingStore?.get());
    return {
      ...singleGiftSessionFields(session),
      chatMode: session.chatMode,
      isSubscribed: false,
      isCorvalePlayer: stage.is_corvale_player,
      isCorvaleUi: stage.is_corvale_ui,
    };
  }
  useEffect(() => {
    if (isFirst('start'))
      trackMobileCommerceStart(track, { ...commonFields(), buttonCta: 'Gift a Subscription' });
    if (loading) return;
    if (offer && isFirst('loaded')) {
      trackMobileCommerceProductLoaded(track, {
        ...commonFields(),
        ...singleGiftCommerceFields(offer),
        isFreeTrial: false,
      });
    }
    const failureReason = error?.type ?? (hasData && !offer ? 'no products available' : undefined);
    if (failureReason && isFirst('error'))
      trackMobileCommerceProductError(track, { ...commonFields(), failureReason });
  });

  const reportClose = useLatestRef(() => {
    trackMobileCommerceClose(track, { ...commonFields(), ...(offer && singleGiftCommerceFields(offer)) });
  });
  useEffect(() => () => reportClose.current(), [reportClose]);
}

export function useSingleGiftLatency(): void {
  const root = useLatencyParent()?.root;
  const [startTimestamp] = useState(() => clock().now());
  useEffect(() => {
    root?.reportCustomEvent({ ...LATENCY_MARK, startTimestamp });
  }, [root, startTimestamp]);
}

const singleGiftUnavailableReason = ({ type }: DataFetchError): string =>
  type === 'SUBSCRIPTION_NOT_AVAILABLE'
    ? 'no offer data found in user.subscriptionProducts'
    : 'user or user.subscriptionProducts failed to resolve';

export function useSingleGiftAvailabilityTracking(
  isRenderingOffer: boolean,
  error: DataFetchError | null,
): void {
  const analytics = usePlatformOrNull()?.analytics;
  const isFirst = useIsFirst();
  useEffect(() => {
    if (!analytics) return;
    if (isRenderingOffer && isFirst('available'))
      analytics.trackAvailability({ ...AVAILABILITY, is_available: true });
    if (error && isFirst('unavailable')) {
      analytics.trackAvailability({
        ...AVAILABILITY,
        is_available: false,
        reason: singleGiftUnavailableReason(error),
      });
    }
  });
}
