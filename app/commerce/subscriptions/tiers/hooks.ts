import { useEffect, useMemo, useState } from 'react';
import {
  clock,
  type PlatformFlags,
  useKeyedState,
  useMaybeFlagBoolean,
  useMaybeFlagString,
  usePlatformOrNull,
} from '#app/platform';
import { InAppPurchase, type InAppPurchaseBridge, isNativeiOS, isUSStorefront } from '../../core';
import { askStoreCountry, knownStoreCountry } from './store-country';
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

function sellsHigherTiers(flags: PlatformFlags, countryCode: string | undefined): boolean {
  const isOpen =
    isUSStorefront(countryCode) ||
    isInternationalForPlatform(
      flags.getString(T2T3_INTERNATIONAL_FLAG, 'no_international'),
      isNativeiOS() ? 'ios' : 'android',
    );
  return isOpen && flags.getString(T2T3_EXPERIMENT_FLAG, 'control') === 'treatment';
}

/**
 * Whether tiers 2 and 3 are for sale, by the store's country. Elsewhere the experiment's flag isn't read. Once the country
 * is known, the first render has the answer: tiers that came later would push the prices down under the finger.
 */
export function useT2T3Experiment({
  iap = InAppPurchase,
  enabled = true,
}: {
  iap?: InAppPurchaseBridge;
  enabled?: boolean;
} = {}) {
  const flags = usePlatformOrNull()?.flags;
  const run = useMemo(() => {
    if (!enabled) return null;
    const country = knownStoreCountry();
    return { iap, flags, expected: flags && country && sellsHigherTiers(flags, country.countryCode) };
  }, [iap, flags, enabled]);
  const [decision, setDecision] = useKeyedState<boolean | null>(run, run?.expected ?? null);
  useEffect(() => {
    if (!run) return;
    let isCurrent = true;
    askStoreCountry(run.iap).then(
      ({ countryCode }) =>
        isCurrent && setDecision(run.flags !== undefined && sellsHigherTiers(run.flags, countryCode)),
      // A store that fails now may have named its country before.
      () => isCurrent && setDecision((expected) => expected ?? false),
    );
    return () => {
      isCurrent = false;
    };
  }, [run, setDecision]);
  return { isEnabled: decision === true, loading: enabled && decision === null };
}

export const useGiftUpgradeEnabled = (): boolean =>
  useMaybeFlagString(MOBILE_GIFT_UPGRADE_KILLSWITCH_FLAG, 'false') !== 'true';

/** What the viewer's subscription allows, before the tier experiment. The 24-hour rule counts from mount. */
export function useUpgradeEligibility(benefit: SubscriptionBenefit | null | undefined) {
  const [now] = useState(() => new Date(clock().now()));
  const facts = upgradeFactsOf(benefit, now, useMaybeFlagBoolean(RENEWAL_WINDOW_KILLSWITCH_FLAG, false));
  const isGiftUpgradeEnabled = useGiftUpgradeEnabled();
  return {
    canUpgradeTier: isEligibleToUpgradeTier(facts),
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
