import type { IntlShape } from 'react-intl';
import { defineMessages, LRM, RLM } from '#app/components';

const messages = defineMessages({
  // The length of a subscription.
  month: { id: 'Zz40gP', defaultMessage: 'Month' },
  threeMonths: { id: 'LqhXov', defaultMessage: '3 Months' },
  sixMonths: { id: 'RMVSgk', defaultMessage: '6 Months' },
  months: { id: 'Adbg6f', defaultMessage: '{count, plural, one {# Month} other {# Months}}' },
  // After a text, without a space: "$4.99/mo".
  perMonth: { id: 'FK6Q92', defaultMessage: '/mo' },
  perMonths: { id: '4wNijc', defaultMessage: '{count, plural, one {/# mo} other {/# mo}}' },
});

const DURATIONS = new Map([
  [1, messages.month],
  [3, messages.threeMonths],
  [6, messages.sixMonths],
]);

export const toMajorUnits = (minorUnits: number, exponent: number): number => minorUnits / 10 ** exponent;

/** How much lower `price` is than `regular`, in whole percent. */
export const percentOff = (regular: number, price: number): number =>
  Math.round(((regular - price) * 100) / regular);

/** Formats an amount in major units; `whole` drops the fraction digits. */
export const formatPrice = (
  amount: number,
  currency: string,
  { whole }: { whole?: boolean } = {},
  intl: IntlShape,
): string => {
  const price = intl.formatNumber(amount, {
    style: 'currency',
    currency,
    ...(whole && { minimumFractionDigits: 0, maximumFractionDigits: 0 }),
  });
  // In Arabic the price ends in "US$", whose last sign would move to its front.
  return price.startsWith(RLM) ? price + LRM : price;
};

export const getDurationMonthsText = (count: number, intl: IntlShape): string =>
  intl.formatMessage(DURATIONS.get(count) ?? messages.months, { count });

export const getPriceSuffix = (count: number, intl: IntlShape): string =>
  intl.formatMessage(count === 1 ? messages.perMonth : messages.perMonths, { count });
