export { describeRewardOffer, formatRewardAmount } from './display';
export {
  parseSpendableBalanceRewardConfig,
  pendingProgressCents,
  progressCents,
  rewardDueCents,
  SPENDABLE_BALANCE_REWARDS_TERMS_PATH,
  type SpendableBalanceRewardConfig,
} from './offer';
