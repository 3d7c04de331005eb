import { expect, test } from 'vitest';
import type { StorePricing } from '../../core';
import { buildNimboOfferDetails } from './offer-details';
import { getNimboOfferPrice, getNimboTrayWebPrice, selectNimboTrayOffer } from './prices';
import { deriveNimboTrayError, deriveNimboTrayProduct } from './product';
import { getOffersDiscountPercent, hasOffersFreeTrial } from './promotions';
import type { NimboOffer } from './query';

function offerOf(
  id: string,
  {
    total = 1000,
    discounted = 0,
    currency = 'USD',
    exponent = 2,
    months = 1,
    isEligible = true,
    promotion = {},
  } = {},
) {
  const discount = discounted ? { price: discounted, total: discounted } : null;
  const productPricing = { __typename: 'FixedPricing', price: total, total, discount };
  const internal = {
    plan: { interval: { unit: 'MONTHS', duration: months } },
    previewPrice: { currency, exponent, productPricing },
  };
  const listing = { chargeModel: { internal, external: { previewSKU: `${id}.sku` } } };
  return { id, eligibility: { isEligible }, promotion, listing } as NimboOffer;
}
const storePrice = (normalizedPrice: number, regularNormalizedPrice?: number): StorePricing => ({
  currencyCode: 'USD',
  exponent: 2,
  rawPrice: '',
  normalizedPrice,
  regularNormalizedPrice,
});
const TRIAL = { eligibilityFilters: [{ value: 'nimbo_free_trial_new' }] };

test('selectNimboTrayOffer takes the first of the cheapest, by the store on Android and else by the preview', () => {
  const offers = [offerOf('unpriced', { total: 1 }), null, offerOf('a'), offerOf('b')];
  const prices = new Map([
    ['b', storePrice(499)],
    ['a', storePrice(499)],
  ]);
  expect(selectNimboTrayOffer(offers, 'ANDROID', prices)?.id).toBe('a');
  expect(selectNimboTrayOffer(offers, 'IOS', prices)?.id).toBe('unpriced');
});

test('getNimboOfferPrice keeps an exponent of 0, and never shows the preview on Android', () => {
  const yen = offerOf('a', { total: 700, currency: 'JPY', exponent: 0 });
  expect(getNimboOfferPrice(yen, 'IOS')).toMatchObject({ priceInMinor: 700, exponent: 0 });
  expect(getNimboOfferPrice(yen, 'ANDROID', new Map())).toBeUndefined();
});

test.each([
  [{}, { hasFreeTrial: false, hasDiscount: true, discountPercent: 25 }, 'a.sku'],
  [TRIAL, { hasFreeTrial: false, hasDiscount: true }, 'a.sku'],
  [
    { ...TRIAL, promotionalSKU: 'a.trial' },
    { hasFreeTrial: true, hasDiscount: false, freeTrialFilter: 'NIMBO_FREE_TRIAL_SEVEN_DAY' },
    'a.trial',
  ],
])('deriveNimboTrayProduct on Android with the promotion %j', (promotion, expected, sku) => {
  const product = deriveNimboTrayProduct({
    platform: 'ANDROID',
    offers: [offerOf('a', { promotion })],
    androidPricing: new Map([['a', storePrice(899, 1199)]]),
    productId: 'nimbo',
    loading: false,
    isSubscribed: false,
  });
  expect(product).toMatchObject(expected);
  expect(buildNimboOfferDetails({ ...product, platform: 'ANDROID', buttonTitle: '' })).toMatchObject({
    total: 899,
    skuDetails: { sku },
    tagBindings: [{ key: 'product_id', value: 'nimbo' }],
  });
});

test('getNimboTrayWebPrice compares only like with like, per month', () => {
  const unlike = [
    { currency: 'EUR' },
    { months: 1 },
    { isEligible: false },
    { promotion: TRIAL },
    { total: 0 },
  ];
  const offers = [...unlike, { total: 9999 }].map((fields) =>
    offerOf('web', { months: 12, total: 5, ...fields }),
  );
  expect(getNimboTrayWebPrice(offers, offerOf('a', { months: 12 }))?.priceInMinor).toBe(833);
});

test.each([
  [{ inputsSettled: false }, undefined],
  [{ offers: [] }, 'no_offers_returned'],
  [{ androidPricing: new Map(), isIapEligible: false }, 'android_pricing_fetch_failed'],
  [{ isIapEligible: false }, 'android_iap_unavailable'],
  [{ offer: offerOf('a', { isEligible: false }) }, 'user_not_eligible'],
  [{}, 'pricing_unavailable'],
])('deriveNimboTrayError names the most specific cause: %#', (change, detail) => {
  const inputs = {
    platform: 'ANDROID' as const,
    offers: [offerOf('a')],
    loading: false,
    isIapEligible: true,
    inputsSettled: true,
  };
  expect(deriveNimboTrayError({ ...inputs, ...change })?.errorDetail).toBe(detail);
});

test('getOffersDiscountPercent takes the discount from an eligible offer that is no trial', () => {
  const ineligibleTrial = offerOf('a', { isEligible: false, discounted: 100, promotion: TRIAL });
  const offers = [
    ineligibleTrial,
    offerOf('b', { discounted: 1, promotion: TRIAL }),
    offerOf('c', { discounted: 800 }),
  ];
  expect(getOffersDiscountPercent(offers)).toBe(20);
  expect([hasOffersFreeTrial(offers), hasOffersFreeTrial([ineligibleTrial])]).toEqual([true, false]);
});
