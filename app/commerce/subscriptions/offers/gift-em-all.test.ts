import { act, waitFor } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { createTestPlatform, renderHookWithProviders } from '#test/kit';
import { transformGiftBundles } from './gift-bundles';
import {
  GIFT_EM_ALL_FLAG,
  GIFT_EM_ALL_SPLIT_FLAG,
  transformGiftEmAll,
  useGiftEmAllData,
  useGiftEmAllExpiry,
} from './gift-em-all';
import type { PricingData } from './query';

function responseOf({ followers = 5, max = 50 as number | null, isEnabled = true } = {}) {
  const unit = {
    quantity: followers,
    communityGiftOffer: {
      id: 'live',
      promotion: null,
      eligibility: { isEligible: true },
      quantity: max === null ? null : { max },
      tagBindings: [],
    },
    checkoutPriceSummary: {
      currency: 'USD',
      exponent: 2,
      isTaxInclusive: false,
      price: 2800,
      tax: 195,
      total: 2995,
      discount: { price: 2300, tax: 195, total: 2495 },
    },
  };
  const subscriptionProducts = [null, { id: 'tier1', giftToLiveFollowersSKU: unit }];
  return {
    user: { id: '1', channel: { id: '1', isGiftToLiveFollowersEnabled: isEnabled }, subscriptionProducts },
  };
}

test.each([
  [{ followers: 4 }, undefined],
  [{ followers: 5 }, 5],
  [{ followers: 51 }, undefined],
  [{ followers: 51, max: null }, 51],
  [{ isEnabled: false }, undefined],
])('transformGiftEmAll with %j charges for %s gifts', (channel, quantity) => {
  expect(transformGiftEmAll(responseOf(channel))?.chargeQuantity).toBe(quantity);
});

test('transformGiftEmAll charges the discounted amounts', () => {
  expect(transformGiftEmAll(responseOf())).toMatchObject({
    currentPrice: 24.95,
    originalPrice: 29.95,
    rawPricing: { price: 2300, total: 2495, discountTotal: 2995 },
  });
});

function loadOffer(platform: 'IOS' | 'ANDROID', split = 'treatment') {
  const respond = vi.fn(() => responseOf());
  const flags = { [GIFT_EM_ALL_FLAG]: 'treatment', [GIFT_EM_ALL_SPLIT_FLAG]: split };
  const { result } = renderHookWithProviders(() => useGiftEmAllData({ channelLogin: 'orla', platform }), {
    platform: createTestPlatform({ flags }).platform,
    graphql: { GetGiftToLiveFollowers: respond },
  });
  return { result, respond };
}

test.each([
  ['ANDROID', 'treatment'],
  ['IOS', 'control'],
] as const)('useGiftEmAllData requests nothing on %s in "%s"', async (platform, split) => {
  const { result, respond } = loadOffer(platform, split);
  await act(async () => result.current.refetch());
  expect(result.current).toMatchObject({ offer: null, loading: false });
  expect(respond).not.toHaveBeenCalled();
});

test('useGiftEmAllData withdraws the old offer when its refetch fails', async () => {
  const { result, respond } = loadOffer('IOS');
  await waitFor(() => expect(result.current.offer).not.toBeNull());
  respond.mockImplementation(() => {
    throw new Error('offline');
  });
  act(() => result.current.refetch());
  await waitFor(() => expect(result.current).toMatchObject({ offer: null, loading: false }));
});

test('useGiftEmAllExpiry expires after four minutes, and starts afresh for a new key', async () => {
  vi.useFakeTimers();
  let key = 'first';
  const { result, rerender } = renderHookWithProviders(() => useGiftEmAllExpiry(key));
  await act(() => vi.advanceTimersByTimeAsync(239_000));
  expect(result.current.expired).toBe(false);
  await act(() => vi.advanceTimersByTimeAsync(1000));
  expect(result.current.expired).toBe(true);
  key = 'second';
  rerender();
  expect(result.current.expired).toBe(false);
});

test.each([399, 599])(
  'an offer for live followers at %d leaves the ordinary bundle as it is',
  (livePrice) => {
    const entryOf = (id: string, total: number, tagBindings: object[]) => {
      const productPricing = { __typename: 'FixedPricing', price: total, tax: 0, total };
      const previewPrice = { currency: 'USD', exponent: 2, productPricing };
      const listing = { chargeModel: { internal: { previewPrice } } };
      return { offer: { id, platform: 'IOS', quantity: { min: 1, max: 1 }, listing, tagBindings } };
    };
    const community = [
      entryOf('live', livePrice, [{ key: 'gift_to_live_followers', value: 'true' }]),
      entryOf('ordinary', 499, []),
    ];
    const data = {
      user: { subscriptionProducts: [{ tier: '1000', gifting: { community } }] },
    } as PricingData;
    expect(transformGiftBundles(data, 'IOS').map((one) => [one.offerID, one.originalPrice])).toEqual([
      ['ordinary', undefined],
    ]);
  },
);
