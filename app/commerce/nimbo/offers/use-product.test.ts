import { act, waitFor } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { noop } from '#app/platform';
import { createFakeStore, installFakeHost, renderHookWithProviders } from '#test/kit';
import type { StorePricesRequest } from '../../core';
import { useNimboUpsell } from './use-offers';
import { useNimboTrayProduct } from './use-product';

test.each(['ANDROID', 'IOS'] as const)(
  'useNimboTrayProduct (%s): a discount ends with its promotion',
  async (platform) => {
    vi.useFakeTimers({ shouldAdvanceTime: true });
    const productPricing = {
      __typename: 'FixedPricing',
      price: 1000,
      total: 1000,
      discount: { price: 750, total: 750 },
    };
    const offer = {
      __typename: 'Offer',
      id: 'offer',
      tagBindings: null,
      eligibility: { isEligible: true },
      promotion: {
        id: 'promotion',
        endAt: new Date(Date.now() + 60_000).toISOString(),
        googlePromotionReference: 'reference',
        promotionalSKU: null,
        eligibilityFilters: null,
        promoDisplay: null,
      },
      listing: {
        chargeModel: {
          internal: {
            plan: null,
            previewPrice: { id: 'price', currency: 'USD', exponent: 2, isTaxInclusive: true, productPricing },
          },
          external: { previewSKU: 'nimbo', self: null },
        },
      },
    };
    installFakeHost({ VexoraRNInAppPurchase: createFakeStore() });
    const { result } = renderHookWithProviders(() => useNimboTrayProduct(platform, true), {
      graphql: {
        NimboSubscriptionProduct: { subscriptionProduct: { id: 'nimbo', self: null, offers: [offer] } },
      },
    });
    const sold = () => [result.current.product.price?.priceInMinor, result.current.product.hasDiscount];
    await waitFor(() => expect(sold()).toEqual([750, true]));
    await act(() => vi.advanceTimersByTimeAsync(60_000));
    await waitFor(() => expect(sold()).toEqual([1000, false]));
  },
);

const TRIAL = { eligibilityFilters: [{ value: 'NIMBO_FREE_TRIAL_SEVEN_DAY' }] };

test.each([
  ['a discount', {}, [false, 25]],
  ['a free trial', TRIAL, [true, undefined]],
  [
    'a free trial that only has a SKU',
    { ...TRIAL, googlePromotionReference: null, promotionalSKU: 'trial' },
    [true, undefined],
  ],
])('useNimboUpsell names %s no longer than its promotion runs', async (_, terms, during) => {
  vi.useFakeTimers({ shouldAdvanceTime: true });
  const productPricing = { __typename: 'FixedPricing', total: 1000, discount: { total: 750 } };
  const offer = {
    id: 'offer',
    eligibility: { isEligible: true },
    listing: {
      chargeModel: {
        internal: { previewPrice: { id: 'price', productPricing } },
        external: { previewSKU: 'nimbo', self: null },
      },
    },
    promotion: {
      id: 'promotion',
      promotionalSKU: null,
      googlePromotionReference: 'reference',
      endAt: new Date(Date.now() + 60_000).toISOString(),
      promoDisplay: { discountPercent: 25 },
      eligibilityFilters: null,
      ...terms,
    },
  };
  const store = createFakeStore();
  // Silent when it is asked again, at the promotion's end.
  const getSkuToPricingDetails = vi
    .fn<(request: StorePricesRequest) => Promise<unknown>>(() => new Promise(noop))
    .mockImplementationOnce(store.getSkuToPricingDetails);
  installFakeHost({ VexoraRNInAppPurchase: { ...store, getSkuToPricingDetails } });
  const { result } = renderHookWithProviders(() => useNimboUpsell('ANDROID', true), {
    graphql: { NimboUpsellButton: { subscriptionProduct: { id: 'nimbo', self: null, offers: [offer] } } },
  });
  const named = () => [result.current.isFreeTrial, result.current.discountPercent];
  await waitFor(() => expect(named()).toEqual(during));
  await act(() => vi.advanceTimersByTimeAsync(60_000));
  await waitFor(() => expect(named()).toEqual([false, undefined]));
  expect(result.current.show).toBe(true);
});
