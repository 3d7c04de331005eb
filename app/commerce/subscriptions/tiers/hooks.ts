import { useEffect, useMemo, useState } from 'react';
import {
  clock,
  useKeyedState,
  useMaybeFlagBoolean,
  useMaybeFlagString,
  usePlatformOrNull,
} from '#app/platform';
import { InAppPurchase, type InAppPurchaseBridge, isNativeiOS, isUSStorefront } from '../../core';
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

/** Whether tiers 2 and 3 are for sale, by the store's country. Elsewhere the experiment's flag isn't read. */
export function useT2T3Experiment({
  iap = InAppPurchase,
  enabled = true,
}: {
  iap?: InAppPurchaseBridge;
  enabled?: boolean;
} = {}) {
  const flags = usePlatformOrNull()?.flags;
  const run = useMemo(() => (enabled ? { iap, flags } : null), [iap, flags, enabled]);
  const [decision, setDecision] = useKeyedState<boolean | null>(run, null);
  useEffect(() => {
    if (!run) return;
    let isCurrent = true;
    function decide({ countryCode }: { countryCode?: string }): boolean {
      if (!isCurrent || !run?.flags) return false;
      const isOpen =
        isUSStorefront(countryCode) ||
        isInternationalForPlatform(
          run.flags.getString(T2T3_INTERNATIONAL_FLAG, 'no_international'),
          isNativeiOS() ? 'ios' : 'android',
        );
      return isOpen && run.flags.getString(T2T3_EXPERIMENT_FLAG, 'control') === 'treatment';
    }
    void run.iap
      .getAppStoreCountryCode()
      .then(decide, () => false)
      .then((isEnabled) => isCurrent && setDecision(isEnabled));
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
