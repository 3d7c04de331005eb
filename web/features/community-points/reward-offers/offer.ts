export const SPENDABLE_BALANCE_REWARDS_TERMS_PATH = '/legal/spendable-balance-rewards-terms/';

/** Every full `spendUSDCents` that the viewer spends earns `rewardUSDCents`. */
interface FlatOffer {
  kind: 'flat';
  spendUSDCents: number;
  rewardUSDCents: number;
}

export type SpendableBalanceRewardConfig = FlatOffer | { kind: 'percent'; rate: number };

const positiveOrNull = (value: number) => (Number.isFinite(value) && value > 0 ? value : null);

const dollarsToCents = (dollars: string) => positiveOrNull(Math.round(Number(dollars) * 100));

/** Reads "5_50" as 5 dollars for every 50 spent, and "0.1" as a rate. Null for anything else. */
export function parseSpendableBalanceRewardConfig(text?: string | null): SpendableBalanceRewardConfig | null {
  const parts = (text ?? '').split('_');
  if (parts.length === 1) {
    const rate = positiveOrNull(Number(text));
    return rate ? { kind: 'percent', rate } : null;
  }
  const [rewardUSDCents, spendUSDCents] = parts.map(dollarsToCents);
  return parts.length === 2 && rewardUSDCents && spendUSDCents
    ? { kind: 'flat', spendUSDCents, rewardUSDCents }
    : null;
}

/** The cents that count towards the next reward. */
export const progressCents = (offer: FlatOffer, spentCents = 0): number =>
  Math.max(0, spentCents) % offer.spendUSDCents;

/** What a purchase would add to the progress; 0 if it completes the block. */
export function pendingProgressCents(offer: FlatOffer, spentCents: number, purchaseCents: number): number {
  const purchase = Math.max(0, purchaseCents);
  return progressCents(offer, spentCents) + purchase < offer.spendUSDCents ? purchase : 0;
}

/** The reward that is still owed once the purchase is made. */
export function rewardDueCents(
  offer: FlatOffer,
  spentCents: number,
  grantedCents: number,
  purchaseCents: number,
): number {
  const blocks = Math.trunc((spentCents + Math.max(0, purchaseCents)) / offer.spendUSDCents);
  return Math.max(0, blocks * offer.rewardUSDCents - grantedCents);
}
