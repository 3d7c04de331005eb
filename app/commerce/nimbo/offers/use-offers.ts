import { useApolloClient, useQuery } from '@apollo/client/react';
import { useCallback } from 'react';
import { rereadIntoCache } from '#app/graphql';
import { CURRENT_USER_QUERY } from '#app/graphql/viewer';
import { useKeyedState } from '#app/platform';
import { type BillingPlatform, useRunningPromotions } from '../../core';
import { getOffersDiscountPercent, hasOffersFreeTrial, isEligible, sellNimboOffers } from './promotions';
import {
  MWEB_NIMBO_SUBSCRIPTION_PRODUCT_QUERY,
  NIMBO_UPSELL_BUTTON_QUERY,
  type NimboOffer,
  type Offers,
} from './query';
import { useNimboStoreOffers } from './store-offers';

export function useNimboTrayOffers(platform: BillingPlatform, enabled: boolean) {
  const client = useApolloClient();
  const { data, loading, error, refetch } = useQuery(MWEB_NIMBO_SUBSCRIPTION_PRODUCT_QUERY, {
    variables: { platform },
    skip: !enabled,
    fetchPolicy: 'cache-and-network',
  });
  const product = data?.subscriptionProduct;
  return {
    /** As the service lists them: `useNimboStoreOffers` says what this viewer gets. */
    offers: product?.offers,
    loading: enabled && loading,
    settled: enabled && !loading && Boolean(data || error),
    productId: product?.id,
    isSubscribed: Boolean(product?.self?.benefit),
    /** Loads the offers again, with `loading` on meanwhile. */
    retry: refetch,
    /** Refetches the offers into the cache, which all upsells read. Works after the tray has closed, too. */
    refetch: useCallback(
      () =>
        rereadIntoCache(client, { query: MWEB_NIMBO_SUBSCRIPTION_PRODUCT_QUERY, variables: { platform } }),
      [client, platform],
    ),
  };
}

export function useNimboTrayWebOffers(platform: BillingPlatform, enabled: boolean) {
  const { data, loading } = useQuery(MWEB_NIMBO_SUBSCRIPTION_PRODUCT_QUERY, {
    variables: { platform, includeWebOffers: true },
    skip: !enabled,
    fetchPolicy: 'no-cache',
  });
  const webOffers = enabled ? data?.subscriptionProduct?.webOffers : undefined;
  const offers = useRunningPromotions<Offers<NimboOffer>>(webOffers, sellNimboOffers);
  return { offers, loading: enabled && loading && !offers };
}

export interface NimboUpsell {
  loading: boolean;
  /** True if the viewer isn't a member and may buy Nimbo. */
  show: boolean;
  isFreeTrial: boolean;
  discountPercent?: number;
}

/** Whether to offer Nimbo, and on what terms. Asks the platform store only about a promotion. */
export function useNimboUpsell(platform: BillingPlatform, enabled: boolean): NimboUpsell {
  const { data, loading } = useQuery(NIMBO_UPSELL_BUTTON_QUERY, { variables: { platform }, skip: !enabled });
  const { self, offers: listed } = data?.subscriptionProduct ?? {};
  // The offers are read once a run. That the viewer has bought Nimbo on another device is known of them earlier.
  const viewer = useQuery(CURRENT_USER_QUERY, { fetchPolicy: 'cache-only' }).data?.currentUser;
  const isMember = Boolean(self?.benefit?.id) || viewer?.hasNimbo === true;
  const mayBuy = enabled && !isMember && (listed?.some(isEligible) ?? false);
  const hasPromotion = listed?.some((offer) => offer?.promotion) ?? false;
  const store = useNimboStoreOffers(listed, platform, mayBuy && hasPromotion);
  const isPending = loading || store.isEligibilityLoading || store.androidPricingLoading;
  // Later questions to the store, as at a promotion's end or after a failure, mustn't take the offer away meanwhile.
  const [hasAppeared, setAppeared] = useKeyedState(mayBuy, false);
  if (mayBuy && !isPending && !hasAppeared) setAppeared(true);
  return {
    loading: enabled && isPending,
    show: mayBuy && hasAppeared,
    isFreeTrial: hasOffersFreeTrial(store.offers),
    discountPercent: getOffersDiscountPercent(store.offers),
  };
}
