import { useEffect, useRef, useState } from 'react';
import { useIntl } from 'react-intl';
import { usePlatformOrNull, useTrack } from '#app/platform';
import {
  MobileCommerceProductType,
  NimboAction,
  toMicrosString,
  trackMobileCommerceProductError,
  trackMobileCommerceProductLoaded,
  trackNimboMenuInteraction,
} from '#app/telemetry';
import { reportNimboError } from '../checkout';
import { type NimboTrayError, type NimboTrayProduct, previewPriceOf } from '../offers';
import type { NimboTrayProps } from './props';
import { formatNimboPrice } from './texts';

/** Reports the loaded offer once per commerce session, each new error, and each offer that lacks a currency. */
export function useNimboTrayTelemetry(
  { visible, platform, commerceSessionId, source, ctaLocation, upsellSessionId }: NimboTrayProps,
  { loading, offer, price, productId, hasFreeTrial: isFreeTrial, isSubscribed }: NimboTrayProduct,
  trayError: NimboTrayError | undefined,
): void {
  const intl = useIntl();
  const services = usePlatformOrNull();
  const track = useTrack();
  const isTracked = visible && Boolean(commerceSessionId);
  const session = {
    commerceSessionId,
    source,
    productType: MobileCommerceProductType.Nimbo,
    upsellSessionId,
    isSubscribed,
  };

  const [readySessions] = useState(() => new Set<string>());
  useEffect(() => {
    if (!isTracked || loading || !offer || !price || readySessions.has(commerceSessionId)) return;
    readySessions.add(commerceSessionId);
    trackNimboMenuInteraction(track, {
      action: NimboAction.NimboButtonReady,
      ctaLocation,
      mobileCommerceSessionId: commerceSessionId,
      nimboSessionId: upsellSessionId,
      isFreeTrial,
    });
    trackMobileCommerceProductLoaded(track, {
      ...session,
      productId: productId ?? '',
      offerId: offer.id || undefined,
      promotionId: offer.promotion?.id || undefined,
      currency: price.currency,
      normalizedPrice: price.priceInMinor,
      rawPrice: toMicrosString(price.priceInMinor, price.exponent),
      displayPrice: formatNimboPrice(price, intl),
      chargeInterval: 1,
      isFreeTrial,
    });
  });

  const lastErrorKey = useRef('');
  useEffect(() => {
    if (!isTracked || !trayError) return;
    const key = [commerceSessionId, trayError.errorType, trayError.errorDetail].join('|');
    if (key === lastErrorKey.current) return;
    lastErrorKey.current = key;
    trackMobileCommerceProductError(track, { ...session, failureReason: trayError.errorDetail });
  });

  const [reportedOffers] = useState(() => new Set<string>());
  useEffect(() => {
    if (!visible || !offer || previewPriceOf(offer)?.currency || reportedOffers.has(offer.id)) return;
    reportedOffers.add(offer.id);
    const error = new Error('Missing currency in Nimbo previewPrice');
    reportNimboError(services, error, 'pricing', { offerId: offer.id, platform });
  }, [visible, offer, platform, services, reportedOffers]);
}
