import type { IntlShape } from 'react-intl';
import { defineMessages, formatWholeNumber } from '#app/components';
import { toLatinDigits } from '#app/platform';

export const FIXED_PREDICTION_AMOUNT = 10;
/** The most points that one viewer may put on one prediction, in total. */
export const PER_USER_MAX_CONTRIBUTION = 250_000;

const messages = defineMessages({
  overBalance: {
    id: 'PredictionAmount.overBalance',
    defaultMessage: 'Amount exceeds current balance of {pointName}',
  },
  overLimit: { id: 'PredictionAmount.overLimit', defaultMessage: 'The limit per prediction is {maxAmount}.' },
  overLimitWithStake: {
    id: 'PredictionAmount.overLimitWithStake',
    defaultMessage: 'The limit per prediction is {maxAmount}. You have predicted with {predictedAmount}.',
  },
  invalid: { id: 'PredictionAmount.invalid', defaultMessage: 'Please enter a valid amount.' },
});

/** The quick stake. With nothing left to stake it stays at 10, so that the service's refusal explains why. */
export const fixedPredictAmount = (balance: number, allowance: number): number =>
  Math.min(FIXED_PREDICTION_AMOUNT, balance, allowance) || FIXED_PREDICTION_AMOUNT;

export const maxCustomAmount = (balance: number, allowance: number): number =>
  Math.min(PER_USER_MAX_CONTRIBUTION, allowance, balance);

/** Reads a typed amount: NaN for an empty field, and 0 for anything but a whole number. */
export function parseAmount(text: string): number {
  const typed = toLatinDigits(text.trim());
  if (typed === '') return Number.NaN;
  return /^\d+$/.test(typed) ? Number(typed) : 0;
}

/** What is wrong with a custom amount, or the empty text. */
export function customAmountError(
  intl: IntlShape,
  amount: number,
  balance: number,
  maximum: number,
  pointName: string,
  predicted: number,
): string {
  if (amount > balance) return intl.formatMessage(messages.overBalance, { pointName });
  if (amount > maximum) {
    return intl.formatMessage(predicted > 0 ? messages.overLimitWithStake : messages.overLimit, {
      maxAmount: formatWholeNumber(intl, PER_USER_MAX_CONTRIBUTION),
      predictedAmount: formatWholeNumber(intl, predicted),
    });
  }
  return amount <= 0 ? intl.formatMessage(messages.invalid) : '';
}
