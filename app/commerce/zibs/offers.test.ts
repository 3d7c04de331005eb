import { expect, it } from 'vitest';
import { createSuggestedOfferFromProduct } from './offers';
import type { ZibsProduct } from './query';

const product = (isEligible: boolean) =>
  ({ id: 'zibs-95', amount: 95, offers: [{ id: 'o1', eligibility: { isEligible } }] }) as ZibsProduct;
const price = { price: 199, currencyCode: 'EUR', exponent: 2 };

it.each([
  [
    'a priced product',
    product(true),
    price,
    expect.objectContaining({ offerID: 'o1', zibsAmount: 95, total: 199, currency: 'EUR' }),
  ],
  ['a product without a store price', product(true), undefined, null],
  ['a product that the viewer may not buy', product(false), price, null],
  ['no product', null, price, null],
])('createSuggestedOfferFromProduct with %s', (_title, bundle, storePrice, offer) => {
  expect(createSuggestedOfferFromProduct(bundle, storePrice)).toEqual(offer);
});
