import { useMemo } from 'react';
import { noop } from '#app/platform';
import {
  type BillingPlatform,
  InAppPurchase,
  toStorePricing,
  useAndroidIapEligibility,
  useSkuPrices,
} from '../../core';
import { nimboStoreSku, resolveNimboSku } from './offer-details';
import { deriveNimboTrayError, deriveNimboTrayProduct } from './product';
import { useNimboTrayOffers } from './use-offers';

/** The tray's offer with its store price, or the reason why there is none to sell. */
export function useNimboTrayProduct(platform: BillingPlatform, enabled: boolean) {
  const { offers, loading, settled, productId, isSubscribed, refetch, retry } = useNimboTrayOffers(
    platform,
    enabled,
  );
  const isAndroid = platform === 'ANDROID';
  const { isEligible: isIapEligible, isLoading: isEligibilityLoading } = useAndroidIapEligibility({
    isAndroid: isAndroid && enabled,
  });
  const skus =
    offers?.flatMap((offer) => (offer ? nimboStoreSku(offer, false) : [])).filter(({ sku }) => sku) ?? [];
  const asksStore = enabled && isAndroid && isIapEligible && skus.length > 0;
  const prices = useSkuPrices(
    asksStore ? { productType: 'nimbo', skus } : null,
    InAppPurchase,
    'Nimbo pricing query failed',
  );
  const androidPricing = useMemo(() => {
    if (!asksStore) return null;
    const entries = offers?.flatMap((offer) => {
      if (!offer) return [];
      const detail = prices.details?.find(({ sku }) => sku === resolveNimboSku(offer, 'ANDROID', false));
      return detail ? [[offer.id, toStorePricing(detail)] as const] : [];
    });
    return new Map(entries);
  }, [asksStore, offers, prices.details]);

  const inputs = {
    platform,
    offers,
    loading,
    androidPricing,
    androidPricingLoading: prices.loading,
    isEligibilityLoading,
  };
  const product = deriveNimboTrayProduct({ ...inputs, productId, isSubscribed });
  return {
    product,
    trayError: deriveNimboTrayError({
      ...inputs,
      ...product,
      isIapEligible,
      inputsSettled: settled && !product.loading,
    }),
    refetch,
    retry() {
      // The query's state reports a failure.
      retry().catch(noop);
      prices.retry();
    },
  };
}
