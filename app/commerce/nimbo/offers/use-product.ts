import { noop } from '#app/platform';
import type { BillingPlatform } from '../../core';
import { deriveNimboTrayError, deriveNimboTrayProduct } from './product';
import { useNimboStoreOffers } from './store-offers';
import { useNimboTrayOffers } from './use-offers';

/** The tray's offer with its store price, or the reason why there is none to sell. */
export function useNimboTrayProduct(platform: BillingPlatform, enabled: boolean) {
  const {
    offers: listed,
    loading,
    settled,
    productId,
    isSubscribed,
    refetch,
    retry,
  } = useNimboTrayOffers(platform, enabled);
  const store = useNimboStoreOffers(listed, platform, enabled);
  const inputs = { ...store, platform, loading };
  const product = deriveNimboTrayProduct({ ...inputs, productId, isSubscribed });
  return {
    product,
    trayError: deriveNimboTrayError({
      ...inputs,
      ...product,
      inputsSettled: settled && !product.loading,
    }),
    refetch,
    retry() {
      // The query's state reports a failure.
      retry().catch(noop);
      store.retry();
    },
  };
}
