import { getErrorMessage } from '#app/platform';
import type { DataFetchError } from './content';

export interface BillingState {
  isIapEligible: boolean;
  isEligibilityLoading: boolean;
  iapEligibilityError?: unknown;
  iapIneligibilityReason?: string | null;
}

/** The load error of a device whose store app can't bill. Other reasons for ineligibility are no error. */
export function billingErrorOf(state: BillingState): DataFetchError | null {
  const failure = (detail: string): DataFetchError => ({
    type: 'BILLING_UNAVAILABLE',
    retryable: false,
    detail,
  });
  if (state.iapEligibilityError) return failure(getErrorMessage(state.iapEligibilityError));
  const isRefused = !state.isIapEligible && !state.isEligibilityLoading;
  return isRefused && state.iapIneligibilityReason === 'billing_unavailable'
    ? failure('billing_unavailable')
    : null;
}
