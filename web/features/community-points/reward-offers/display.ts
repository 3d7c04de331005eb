import { formatTagOf } from '#app/platform';
import { attempt, formatNumber, pageStore } from '#web/platform';
import { progressCents, type SpendableBalanceRewardConfig } from './offer';

type OfferDescription =
  | { kind: 'percent'; rewardPercent: string }
  | { kind: 'flat'; spend: string; reward: string; remaining: string | null };

const formatMoney = (amount: number, currency: string) =>
  amount.toLocaleString(formatTagOf(pageStore.getState().locale), { style: 'currency', currency });

/** Formats an amount as "$5.00", or with an estimate in another currency as "$5.00 (~€4.50)". */
export function formatRewardAmount(
  cents: number,
  exchangeRate?: number | null,
  currencyCode = 'USD',
): string {
  const dollars = formatMoney(cents / 100, 'USD');
  if (currencyCode === 'USD' || !exchangeRate) return dollars;
  // A malformed currency code makes the formatter throw.
  return attempt(() => `${dollars} (~${formatMoney((cents / 100) * exchangeRate, currencyCode)})`, dollars);
}

/** An offer's display texts. `remaining` is null until something counts towards the next reward. */
export function describeRewardOffer(
  offer: SpendableBalanceRewardConfig | null,
  exchangeRate?: number | null,
  spentCents?: number | null,
  currencyCode = 'USD',
): OfferDescription | null {
  if (!offer) return null;
  if (offer.kind === 'percent')
    return { kind: 'percent', rewardPercent: formatNumber(offer.rate, 'percent') };
  const format = (cents: number) => formatRewardAmount(cents, exchangeRate, currencyCode);
  const progress = progressCents(offer, spentCents ?? 0);
  return {
    kind: 'flat',
    spend: format(offer.spendUSDCents),
    reward: format(offer.rewardUSDCents),
    remaining: progress === 0 ? null : format(offer.spendUSDCents - progress),
  };
}
