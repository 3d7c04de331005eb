import { createIntl } from 'react-intl';
import { expect, test } from 'vitest';
import type { StorePricingDetail } from '../../core';
import {
  extractSingleGiftOffer,
  mapSingleGiftPricing,
  selectSingleGiftOffer,
  singleGiftOfferToOfferDetails,
} from './offer';
import type { SingleGiftData } from './query';

const intl = createIntl({ locale: 'en' });
const previewPrice = { currency: 'JPY', exponent: 0, price: 900, total: 900, discount: { total: 700 } };
const giftOf = (isEligible: boolean) => ({
  offer: {
    id: 'offer',
    eligibility: { isEligible },
    promotion: { id: 'promotion', promotionalSKU: 'promo' },
    listing: {
      chargeModel: { internal: { previewPrice }, external: { provider: 'google', previewSKU: 'regular' } },
    },
  },
});
const dataOf = (tier: string, ...eligibility: boolean[]) =>
  ({
    user: {
      subscriptionProducts: [null, { id: 'product', tier, gifting: { standard: eligibility.map(giftOf) } }],
    },
  }) as SingleGiftData;
const detail = (sku: string, normalizedPrice: number) => ({
  sku,
  normalizedPrice,
  currencyCode: 'USD',
  exponent: '2',
  rawPrice: '',
});

test("selectSingleGiftOffer looks only at tier 1's first gift", () => {
  expect([dataOf('2000', true), dataOf('1000', false, true)].map(selectSingleGiftOffer)).toEqual([
    null,
    null,
  ]);
});

function sell(...details: StorePricingDetail[]) {
  const pricing = mapSingleGiftPricing({ regularSku: 'regular', promotionalSku: 'promo' }, details);
  const offer = extractSingleGiftOffer(dataOf('1000', true), intl, { pricing, isPlayPriceSource: true });
  return offer && singleGiftOfferToOfferDetails(offer);
}

test('a promotional SKU is charged only when the store prices the regular one too', () => {
  expect(sell(detail('promo', 400))).toBeNull();
  expect(sell(detail('promo', 400), detail('regular', 500))).toMatchObject({
    total: 400,
    discountPercent: 20,
    skuDetails: { sku: 'promo' },
  });
});

test.each([
  ['costs more in this country', [detail('promo', 600), detail('regular', 500)]],
  ["isn't sold in this country", [detail('regular', 500)]],
])('a gift is sold at its regular price, without its promotion, if that %s', (_title, details) => {
  expect(sell(...details)).toMatchObject({
    total: 500,
    discountPercent: undefined,
    promotionID: undefined,
    skuDetails: { sku: 'regular', promotionalSKU: undefined },
  });
});

test("extractSingleGiftOffer: the preview price keeps an exponent of 0, and never stands in for the store's", () => {
  const extract = (isPlayPriceSource: boolean) =>
    extractSingleGiftOffer(dataOf('1000', true), intl, { pricing: null, isPlayPriceSource });
  expect(extract(false)).toMatchObject({ displayPrice: '¥700', price: 900, total: 700 });
  expect(extract(true)).toBeNull();
});
