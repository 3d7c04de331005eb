import { useMemo } from 'react';
import { getErrorMessage } from '#app/platform';
import { type BillingPlatform, type BillingState, billingErrorOf, type DataFetchError } from '../../core';
import type { PricingData } from './query';
import type { SupportMode } from './types';

export interface LoadState extends BillingState {
  activePlatform: BillingPlatform;
  mode: SupportMode;
  networkLoading: boolean;
  data: PricingData | undefined;
  androidPricingError?: unknown;
  androidPricingQuerySucceeded?: boolean;
  androidPricingUnavailable?: boolean;
  androidGiftPricingError?: unknown;
  androidGiftPricingQuerySucceeded?: boolean;
}

const retryable = (detail: string): DataFetchError => ({ type: 'GENERIC', retryable: true, detail });

function classify(state: LoadState): DataFetchError | null {
  const { data, mode } = state;
  const isAndroid = state.activePlatform === 'ANDROID';
  const billingError = isAndroid && billingErrorOf(state);
  if (billingError) return billingError;
  if (!data) return state.networkLoading ? null : retryable('no data returned');
  if (!data.user) return retryable('user is null');
  if (!data.user.subscriptionProducts?.length) {
    return {
      type: 'SUBSCRIPTION_NOT_AVAILABLE',
      retryable: false,
      detail: 'channel has no subscription products',
    };
  }
  if (!isAndroid || !state.isIapEligible) return null;
  if (mode === 'subscribe' && state.androidPricingUnavailable)
    return retryable('android_pricing_fetch_failed');
  const [error, hasSucceeded] =
    mode === 'subscribe'
      ? [state.androidPricingError, state.androidPricingQuerySucceeded]
      : [state.androidGiftPricingError, state.androidGiftPricingQuerySucceeded];
  return error && !hasSucceeded ? retryable(getErrorMessage(error)) : null;
}

/** Why the support panel has no offers to show; null while it loads or has some. Stable while the error stays. */
export function useDataFetchError(state: LoadState): DataFetchError | null {
  const { type, retryable = false, detail = '' } = classify(state) ?? {};
  return useMemo(() => (type ? { type, retryable, detail } : null), [type, retryable, detail]);
}
