export {
  useGiftUpgradeEnabled,
  useSellsTier,
  useT2T3Experiment,
  useUpgradeEligibility,
  useUpgradeEntryPoint,
} from './hooks';
export {
  channelPermitsGifs,
  cheapestGifTier,
  defaultSelectedTierTab,
  type TierNumber,
  tierNumberFromString,
  tierStringFromNumber,
  visibleTiersFor,
} from './tiers';
export { isBilledByStore, type SubscriptionBenefit } from './upgrades';
