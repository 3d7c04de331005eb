/*
 * Prices a single gift in steps that wait for each other: the viewer's country, then the service's
 * offer, then on Android the store's prices for the SKUs in that offer. `extractSingleGiftOffer`
 * joins these into what the sheet shows. A deadline flips one flag when the promotion ends, and
 * the price is worked out again from answers already held. Errors are ranked, with billing before
 * data, and stay hidden while anything is loading.
 */
import { useQuery } from '@apollo/client/react';
import { useEffect } from 'react';
import { useIntl } from 'react-intl';
import { GET_VIEWER_GEO_COUNTRY_QUERY } from '#app/graphql/viewer';
import {
  getErrorMessage,
  noop,
  toPhoneTime,
  useDeadline,
  useKeyedState,
  usePlatformOrNull,
} from '#app/platform';
import {
  type BillingPlatform,
  billingErrorOf,
  type DataFetchError,
  InAppPurchase,
  useAndroidIapEligibility,
  useSkuPrices,
} from '../../core';
import {
  extractSingleGiftOffer,
  mapSingleGiftPricing,
  selectSingleGiftOffer,
  singleGiftSkusOf,
} from './offer';
import { GET_SINGLE_GIFT_PRICING_QUERY, type SingleGiftData } from './query';

/**
 * A failed country query counts as resolved too: the offer is then requested with a null country
 * instead of waiting forever.
 */
function useGiftPricingCountryCode() {
  const { data, loading } = useQuery(GET_VIEWER_GEO_COUNTRY_QUERY, { fetchPolicy: 'cache-first' });
  return { countryCode: data?.requestInfo?.countryCodeAlpha2 ?? null, isResolved: !loading };
}

/** Whether the promotion of an offer that shows has ended. By a clock that is ahead, the service may still send it. */
function useIsPromotionOver(data: SingleGiftData | undefined): boolean {
  // Without a promotion `Date.parse('')` gives NaN, and `|| null` turns that into a plain "no
  // deadline".
  const endsAt = toPhoneTime(Date.parse(selectSingleGiftOffer(data)?.offer.promotion?.endAt ?? '')) || null;
  const [isOver, setOver] = useKeyedState(endsAt, false);
  useDeadline(endsAt, () => setOver(true));
  return isOver;
}

function useAndroidSingleGiftPricing(
  data: SingleGiftData | undefined,
  isPromotionOver: boolean,
  enabled: boolean,
) {
  const analytics = usePlatformOrNull()?.analytics;
  // A null pair means that there is nothing to ask the store, as on a phone that isn't eligible or
  // before the offer has come.
  const pair = enabled ? singleGiftSkusOf(data) : null;
  // Both SKUs are asked for together, so the regular price is at hand when the promotion ends. A
  // missing SKU is dropped from the list.
  const skus = [pair?.regularSku, pair?.promotionalSku].flatMap((sku) => (sku ? { sku } : []));
  const { details, ...state } = useSkuPrices(
    pair && { productType: 'singleGift', skus },
    InAppPurchase,
    'google play single-gift pricing query failed',
  );
  // Runs as an effect on the error, so that further renders with the same error don't report it
  // again.
  useEffect(() => {
    if (state.error) analytics?.trackClientError(state.error);
  }, [state.error, analytics]);
  // Leaves the request as it was and drops only the promotional SKU from the mapping: with prices
  // of 500 and 400, the gift goes from 400 to 500.
  const sold = isPromotionOver && pair ? { regularSku: pair.regularSku } : pair;
  return { ...state, pricing: sold && details ? mapSingleGiftPricing(sold, details) : null };
}

const retryable = (detail: string): DataFetchError => ({ type: 'GENERIC', retryable: true, detail });
const notAvailable = (detail: string): DataFetchError => ({
  type: 'SUBSCRIPTION_NOT_AVAILABLE',
  retryable: false,
  detail,
});

/** Why there is no offer to show, once everything has loaded. */
function dataErrorOf(state: {
  data: SingleGiftData | undefined;
  queryError: unknown;
  pricingError: unknown;
  hasOffer: boolean;
}): DataFetchError | null {
  // The order decides which cause is named. A channel without products is "not available" even if
  // the store failed too, and a store failure is reported even if an offer could be resolved.
  const { data, queryError, pricingError, hasOffer } = state;
  if (queryError) return retryable(getErrorMessage(queryError));
  if (!data) return retryable('no data returned');
  if (!data.user) return retryable('user is null');
  if (!data.user.subscriptionProducts?.length) return notAvailable('channel has no subscription products');
  if (pricingError) return retryable(getErrorMessage(pricingError));
  return hasOffer ? null : notAvailable('no giftable offer resolved');
}

/** The channel's gift for one viewer, priced for the viewer's country; on Android by the store alone. */
export function useSingleGiftPricing(channelLogin: string, platform: BillingPlatform) {
  const intl = useIntl();
  const isAndroid = platform === 'ANDROID';
  const { countryCode, isResolved } = useGiftPricingCountryCode();
  // Skipped until the country is settled; otherwise it would go out with a null country and again
  // with the real one.
  const query = useQuery(GET_SINGLE_GIFT_PRICING_QUERY, {
    variables: { channelLogin, platform, countryCode },
    skip: !isResolved,
    // Never from the cache: a promotion may have ended since the last gift.
    fetchPolicy: 'no-cache',
  });
  const { data } = query;
  const eligibility = useAndroidIapEligibility({ isAndroid });
  const isPromotionOver = useIsPromotionOver(data);
  const store = useAndroidSingleGiftPricing(data, isPromotionOver, eligibility.isEligible && !query.loading);

  const offer = extractSingleGiftOffer(data, intl, {
    pricing: store.pricing,
    isPlayPriceSource: isAndroid,
    isPromotionOver,
  });
  const billingError = billingErrorOf({
    isIapEligible: eligibility.isEligible,
    isEligibilityLoading: eligibility.isLoading,
    iapEligibilityError: eligibility.error,
    iapIneligibilityReason: eligibility.ineligibilityReason,
  });
  // A billing error ends the loading at once, since no later answer could make the gift
  // purchasable.
  const loading = !billingError && (!isResolved || query.loading || eligibility.isLoading || store.loading);
  return {
    offer,
    channelName: data?.user?.displayName ?? channelLogin,
    loading,
    hasData: data !== undefined,
    error: loading
      ? null
      : (billingError ??
        dataErrorOf({ data, queryError: query.error, pricingError: store.error, hasOffer: offer !== null })),
    // Repeats only the step that failed: the store's prices if those did, otherwise the service's
    // query.
    retry() {
      // A failure arrives through the query's state.
      if (store.error) store.retry();
      else query.refetch().catch(noop);
    },
  };
}

export type SingleGiftPricingState = ReturnType<typeof useSingleGiftPricing>;
