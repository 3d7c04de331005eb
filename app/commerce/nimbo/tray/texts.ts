import type { IntlShape } from 'react-intl';
import { defineMessages } from '#app/components';
import { formatPrice, toMajorUnits } from '../../core';
import { freeTrialDaysOf, type NimboPrice, type NimboTrayProduct, nimboOfferDurationMonths } from '../offers';

const messages = defineMessages({
  subscribe: { id: 'NimboTray.subscribe', defaultMessage: 'Get Nimbo for {price}/month' },
  subscribeMonths: {
    id: 'NimboTray.subscribeMonths',
    defaultMessage: 'Get Nimbo for {price} every {months, plural, one {month} other {# months}}',
  },
  discounted: { id: 'NimboTray.discounted', defaultMessage: 'Get Nimbo for {price}' },
  trial: { id: 'NimboTray.trial', defaultMessage: 'Try {days, number} days for free' },
});

export const formatNimboPrice = ({ priceInMinor, exponent, currency }: NimboPrice, intl: IntlShape): string =>
  formatPrice(toMajorUnits(priceInMinor, exponent), currency, {}, intl);

export function purchaseLabelOf(
  { offer, price, hasFreeTrial, hasDiscount, freeTrialFilter }: NimboTrayProduct,
  intl: IntlShape,
): string {
  if (hasFreeTrial) return intl.formatMessage(messages.trial, { days: freeTrialDaysOf(freeTrialFilter) });
  const months = nimboOfferDurationMonths(offer) ?? 1;
  const regular = months > 1 ? messages.subscribeMonths : messages.subscribe;
  // A discounted price is only that of the first time.
  const label = hasDiscount ? messages.discounted : regular;
  return price ? intl.formatMessage(label, { price: formatNimboPrice(price, intl), months }) : '';
}
