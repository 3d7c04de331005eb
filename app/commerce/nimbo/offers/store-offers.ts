import { useMemo } from 'react';
import {
  type BillingPlatform,
  InAppPurchase,
  type StoreSku,
  toStorePricing,
  useAndroidIapEligibility,
  useRunningPromotions,
  useSkuPrices,
} from '../../core';
import { nimboStoreSku, resolveNimboSku } from './offer-details';
import { sellNimboOffers } from './promotions';
import type { Offers, UpsellOffer } from './query';

/** What to ask the store about an offer. A promotion without a reference has a SKU of its own. */
function priceRequestOf(offer: NonNullable<UpsellOffer>): StoreSku {
  const request = nimboStoreSku(offer, false);
  const promotionalSKU = offer.promotion?.promotionalSKU;
  return promotionalSKU && !request.googlePromotionReference ? { ...request, promotionalSKU } : request;
}

/**
 * The offers as this device sells them. On Android a discount or free trial stays only if the store grants it to this
 * account: the service can't know that. `enabled` false asks the store nothing.
 */
export function useNimboStoreOffers<Offer extends NonNullable<UpsellOffer>>(
  listed: Offers<Offer>,
  platform: BillingPlatform,
  enabled: boolean,
) {
  const running = useRunningPromotions<Offers<Offer>>(listed, sellNimboOffers);
  const isPricedByStore = enabled && platform === 'ANDROID';
  const { isEligible: isIapEligible, isLoading: isEligibilityLoading } = useAndroidIapEligibility({
    isAndroid: isPricedByStore,
  });
  const skus =
    running?.flatMap((offer) => (offer ? priceRequestOf(offer) : [])).filter(({ sku }) => sku) ?? [];
  const asksStore = isPricedByStore && isIapEligible && skus.length > 0;
  const prices = useSkuPrices(
    asksStore ? { productType: 'nimbo', skus } : null,
    InAppPurchase,
    'Nimbo pricing query failed',
  );
  const androidPricing = useMemo(() => {
    if (!asksStore) return null;
    const entries = running?.flatMap((offer) => {
      if (!offer) return [];
      const detail = prices.details?.find(({ sku }) => sku === resolveNimboSku(offer, 'ANDROID', false));
      return detail ? [[offer.id, toStorePricing(detail)] as const] : [];
    });
    return new Map(entries);
  }, [asksStore, running, prices.details]);
  const offers = useMemo(
    () =>
      isPricedByStore
        ? sellNimboOffers(running, ({ id }) => androidPricing?.get(id)?.regularNormalizedPrice === undefined)
        : running,
    [isPricedByStore, running, androidPricing],
  );
  return {
    offers,
    androidPricing,
    androidPricingLoading: prices.loading,
    isEligibilityLoading,
    isIapEligible,
    retry: prices.retry,
  };
}
