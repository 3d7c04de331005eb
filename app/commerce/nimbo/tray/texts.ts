import type { IntlShape } from 'react-intl';
import { defineMessages } from '#app/components';
import { formatPrice, toMajorUnits } from '../../core';
import { freeTrialDaysOf, type NimboPrice, type NimboTrayProduct } from '../offers';

const messages = defineMessages({
  subscribe: { id: 'NimboTray.subscribe', defaultMessage: 'Get Nimbo for {price}/month' },
  discounted: { id: 'NimboTray.discounted', defaultMessage: 'Get Nimbo for {price}' },
  trial: { id: 'NimboTray.trial', defaultMessage: 'Try {days, number} days for free' },
});

export const formatNimboPrice = ({ priceInMinor, exponent, currency }: NimboPrice, intl: IntlShape): string =>
  formatPrice(toMajorUnits(priceInMinor, exponent), currency, {}, intl);

export function purchaseLabelOf(
  { price, hasFreeTrial, hasDiscount, freeTrialFilter }: NimboTrayProduct,
  intl: IntlShape,
): string {
  if (hasFreeTrial) return intl.formatMessage(messages.trial, { days: freeTrialDaysOf(freeTrialFilter) });
  // A discounted price is not the monthly one.
  const label = hasDiscount ? messages.discounted : messages.subscribe;
  return price ? intl.formatMessage(label, { price: formatNimboPrice(price, intl) }) : '';
}
