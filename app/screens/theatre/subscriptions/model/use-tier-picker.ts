import { useState } from 'react';
import {
  defaultSelectedTierTab,
  type SubscriptionBenefit,
  type TierNumber,
  tierNumberFromString,
  useT2T3Experiment,
  useUpgradeEligibility,
  visibleTiersFor,
} from '#app/commerce/subscriptions';

interface TierPickerOptions {
  benefit: SubscriptionBenefit | null | undefined;
  isLoaded: boolean;
  /** Whether the subscription can't be changed from this device. */
  isUpgradeBlocked: boolean;
  initialTier?: string;
}

/** Which tiers the viewer may look at and buy, given the subscription they hold. */
export function useTierPicker({ benefit, isLoaded, isUpgradeBlocked, initialTier }: TierPickerOptions) {
  const experiment = useT2T3Experiment();
  const eligibility = useUpgradeEligibility(benefit);
  const isGiftUpgrade = eligibility.canContinueGift;
  const canUpgradeTier = eligibility.canUpgradeTier && !isUpgradeBlocked;
  const [chosenTier, selectTier] = useState(() => tierNumberFromString(initialTier));
  const currentTier = tierNumberFromString(benefit?.tier);
  // A tier bought while the panel is open is shown, in place of an offer for the next one.
  const [seenTier, setSeenTier] = useState<TierNumber | null>();
  if (isLoaded && currentTier !== seenTier) {
    setSeenTier(currentTier);
    if (seenTier !== undefined) selectTier(currentTier);
  }
  const visibleTiers = visibleTiersFor(currentTier);
  const showTierPicker = experiment.isEnabled && (!benefit || canUpgradeTier || isGiftUpgrade);

  const lowestTier: TierNumber = currentTier ?? 1;
  const defaultTier = isGiftUpgrade ? lowestTier : defaultSelectedTierTab(currentTier);
  const selectedTier = showTierPicker
    ? (visibleTiers.find((tier) => tier === chosenTier) ?? defaultTier)
    : lowestTier;
  return {
    currentTier,
    selectedTier,
    selectTier,
    visibleTiers,
    showTierPicker,
    isGiftUpgrade,
    canUpgradeTier,
    /** Whether the selected tier can be bought. False for the one that the viewer already pays for. */
    canBuySelectedTier: !benefit || isGiftUpgrade || selectedTier > lowestTier,
    isResolved: !experiment.loading,
    /** The experiment's result may still change the selected tier. */
    isSelectionPending: experiment.loading && (canUpgradeTier || (chosenTier ?? 1) > 1),
  };
}
