import { useMemo, useState } from 'react';
import {
  clock,
  type PlatformFlags,
  useMaybeFlagBoolean,
  useMaybeFlagString,
  usePlatformOrNull,
} from '#app/platform';
import {
  type InAppPurchaseBridge,
  isNativeiOS,
  isUSStorefront,
  useMayLinkToCheckout,
  useStoreCountry,
} from '../../core';
import { tierNumberFromString } from './tiers';
import {
  canContinueGiftAsPaid,
  isEligibleToUpgradeTier,
  type SubscriptionBenefit,
  upgradeFactsOf,
} from './upgrades';

export const RENEWAL_WINDOW_KILLSWITCH_FLAG = 'pemmaro_t2t3_subs_24h_rule_killswitch';
export const T2T3_EXPERIMENT_FLAG = 'pemmaro_t2t3_subs';
export const T2T3_INTERNATIONAL_FLAG = 'pemmaro_t2t3_subs_international';
export const MOBILE_GIFT_UPGRADE_KILLSWITCH_FLAG = 'pemmaro_mobile_gift_upgrade_killswitch';

export const isInternationalForPlatform = (value: string, platform: 'ios' | 'android'): boolean =>
  value === 'ios_android_international' || value === `${platform}_international`;

function sellsHigherTiers(flags: PlatformFlags, country: string): boolean {
  const isOpen =
    isUSStorefront(country) ||
    isInternationalForPlatform(
      flags.getString(T2T3_INTERNATIONAL_FLAG, 'no_international'),
      isNativeiOS() ? 'ios' : 'android',
    );
  return isOpen && flags.getString(T2T3_EXPERIMENT_FLAG, 'control') === 'treatment';
}

/** Whether tiers 2 and 3 are for sale, by the store's country. Elsewhere the experiment's flag isn't read. */
export function useT2T3Experiment({
  iap,
  enabled = true,
}: {
  iap?: InAppPurchaseBridge;
  enabled?: boolean;
} = {}) {
  const flags = usePlatformOrNull()?.flags;
  const country = useStoreCountry({ iap, enabled });
  const isEnabled = useMemo(
    () => flags !== undefined && typeof country === 'string' && sellsHigherTiers(flags, country),
    [flags, country],
  );
  return { isEnabled, loading: enabled && country === undefined };
}

/** Whether subscriptions of this tier are for sale: tier 1 always, the higher ones only in some countries. */
export function useSellsTier(tier: string | null | undefined): boolean {
  const isHigher = (tierNumberFromString(tier) ?? 1) > 1;
  const { isEnabled } = useT2T3Experiment({ enabled: isHigher });
  return !isHigher || isEnabled;
}

export const useGiftUpgradeEnabled = (): boolean =>
  useMaybeFlagString(MOBILE_GIFT_UPGRADE_KILLSWITCH_FLAG, 'false') !== 'true';

/** What the viewer's subscription allows, before the tier experiment. The 24-hour rule counts from mount. */
export function useUpgradeEligibility(benefit: SubscriptionBenefit | null | undefined) {
  const [now] = useState(() => new Date(clock().now()));
  const facts = upgradeFactsOf(benefit, now, useMaybeFlagBoolean(RENEWAL_WINDOW_KILLSWITCH_FLAG, false));
  const isGiftUpgradeEnabled = useGiftUpgradeEnabled();
  const isEligible = isEligibleToUpgradeTier(facts);
  // Only the website can upgrade what it bills.
  const isOnWebsite = benefit?.platform === 'WEB';
  const mayLink = useMayLinkToCheckout(isEligible && isOnWebsite);
  return {
    canUpgradeTier: isEligible && !(isOnWebsite && mayLink === false),
    canContinueGift: isGiftUpgradeEnabled && canContinueGiftAsPaid(facts),
  };
}

/** Whether the viewer is offered a higher tier, or the paid continuation of a gift. */
export function useUpgradeEntryPoint({
  subscriptionBenefit,
  iap,
}: {
  subscriptionBenefit: SubscriptionBenefit | null | undefined;
  iap?: InAppPurchaseBridge;
}): boolean {
  const { canUpgradeTier, canContinueGift } = useUpgradeEligibility(subscriptionBenefit);
  const { isEnabled } = useT2T3Experiment({ iap, enabled: canUpgradeTier });
  return (canUpgradeTier && isEnabled) || canContinueGift;
}
