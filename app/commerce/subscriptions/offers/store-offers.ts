import { useMemo } from 'react';
import { useMaybeFlagBoolean } from '#app/platform';
import {
  type BillingPlatform,
  type BillingState,
  billingErrorOf,
  buildGiftSkuKey,
  buildSubSkuKey,
  deviceBillingPlatform,
  InAppPurchase,
  type InAppPurchaseBridge,
  useAndroidGiftPricing,
  useAndroidIapEligibility,
  useAndroidSubscriptionPricing,
  usePrewarmedEligibility,
  useRunningPromotions,
} from '../../core';
import type { PricingData, SupportOffer } from './query';
import { sellSupportOffers } from './running-promotions';

export const ANDROID_GIFT_GPO_FLAG = 'pemmaro-android-gift-gpo';

/** Whether gifts are priced and bought by their store promotion reference. */
const useAndroidGiftGpoEnabled = (enabled: boolean): boolean =>
  useMaybeFlagBoolean(ANDROID_GIFT_GPO_FLAG, false) && enabled;

export interface StoreOffersOptions {
  /** A channel's offers as the service lists them. */
  listed: PricingData | undefined;
  platform?: BillingPlatform;
  iap?: InAppPurchaseBridge;
  /** While true, the store is asked nothing. */
  isPaused?: boolean;
}

/**
 * What the phone's store sells of a channel's offers, and at which prices. The service can't know whether the store grants
 * a promotion to this account, so nothing may advertise one that isn't in `data`.
 */
export function useStoreOffers(options: StoreOffersOptions) {
  const { listed, platform = deviceBillingPlatform(), iap = InAppPurchase } = options;
  const isAndroid = platform === 'ANDROID';
  const isGiftGpoEnabled = useAndroidGiftGpoEnabled(isAndroid);
  const running = useRunningPromotions(listed, sellSupportOffers);
  const eligibility = useAndroidIapEligibility({
    iap,
    isAndroid: isAndroid && !options.isPaused,
    prewarmedEligible: usePrewarmedEligibility(),
  });
  const enabled = isAndroid && eligibility.isEligible && running !== undefined;
  const subs = useAndroidSubscriptionPricing({ skuKey: buildSubSkuKey(running), enabled, iap });
  const gifts = useAndroidGiftPricing({ skuKey: buildGiftSkuKey(running, isGiftGpoEnabled), enabled, iap });

  const isAvailable = iap.isAvailable && (!isAndroid || eligibility.isEligible);
  const billing: BillingState = {
    isIapEligible: eligibility.isEligible,
    isEligibilityLoading: eligibility.isLoading,
    iapEligibilityError: eligibility.error,
    iapIneligibilityReason: eligibility.ineligibilityReason,
  };
  const data = useMemo(() => {
    const isGranted = ({ id }: SupportOffer) =>
      isAndroid
        ? (subs.prices?.get(id) ?? gifts.prices?.get(id))?.regularNormalizedPrice !== undefined
        : isAvailable;
    return sellSupportOffers(running, (offer) => !isGranted(offer));
  }, [running, isAndroid, isAvailable, subs.prices, gifts.prices]);
  return {
    data,
    subs,
    gifts,
    billing,
    isGiftGpoEnabled,
    /** Whether the store sells to this viewer. */
    isAvailable,
    /** Whether the store has yet to answer. */
    isLoading: eligibility.isLoading || subs.loading || gifts.loading,
    /** Whether the website sells the offers, because the store can't. A store app that fails to bill is an error instead. */
    isSoldOnWebsite: !isAvailable && !eligibility.isLoading && !(isAndroid && billingErrorOf(billing)),
    /** Whether the store sets the prices, so that the service's must never stand in for them. */
    isPricedByStore: isAndroid && (eligibility.isLoading || eligibility.isEligible),
  };
}
