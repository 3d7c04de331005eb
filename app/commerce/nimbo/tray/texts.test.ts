import { createIntl } from 'react-intl';
import { expect, it } from 'vitest';
import type { NimboTrayProduct } from '../offers';
import { purchaseLabelOf } from './texts';

it.each([
  [1, 'Get Nimbo for $99.99/month'],
  [12, 'Get Nimbo for $99.99 every 12 months'],
])('purchaseLabelOf says what a plan of %i months costs', (duration, label) => {
  const offer = {
    listing: { chargeModel: { internal: { plan: { interval: { unit: 'MONTHS', duration } } } } },
  };
  const price = { currency: 'USD', exponent: 2, priceInMinor: 9999, isTaxInclusive: true };
  expect(purchaseLabelOf({ offer, price } as NimboTrayProduct, createIntl({ locale: 'en' }))).toBe(label);
});
