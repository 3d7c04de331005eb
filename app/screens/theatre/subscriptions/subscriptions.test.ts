import { act } from '@testing-library/react';
import { describe, expect, it } from 'vitest';
import { setViewerIdentity } from '#app/platform';
import { getStorageValue } from '#app/storage';
import { MobileCommerceSource } from '#app/telemetry';
import { createTestPlatform, renderHookWithProviders } from '#test/kit';
import { channelSalesOf } from '../state';
import { toRows } from './gifts/grid-rows';
import { nativePricingPreference, useProminentEntry } from './model/use-prominent-entry';
import { resolveSupportPanelOpenContext } from './openers/provider';
import { getSubscriptionBadge } from './pieces';

describe('getSubscriptionBadge', () => {
  const discounted = { isPromotional: true, discountPercent: 20, badge: 'POPULAR' as const };
  it.each([
    ['a discount beats POPULAR', { ...discounted, eligibilityFilters: [] }, 'DISCOUNT'],
    ['0 % is no discount', { ...discounted, discountPercent: 0, eligibilityFilters: [] }, 'POPULAR'],
    ['all filters excluded', { ...discounted, eligibilityFilters: [{ value: 'A' }] }, 'POPULAR'],
    ['one filter left', { ...discounted, eligibilityFilters: [{ value: 'A' }, { value: 'B' }] }, 'DISCOUNT'],
    ['a plain option', { eligibilityFilters: [] }, undefined],
  ])('%s', (_name, option, type) => {
    expect(getSubscriptionBadge(option, new Set(['A']))?.type).toBe(type);
  });
});

it('toRows pads the last row with spacers named after its first cell', () => {
  const cells = [...'abcdefg'].map((key) => ({ key, node: key }));
  expect(toRows(cells, 4).map((row) => row.map(({ key }) => key).join())).toEqual([
    'a,b,c,d',
    'e,f,g,e-spacer-3',
  ]);
  expect(toRows([], 4)).toEqual([]);
});

it.each([[''], [undefined], [{ nativeEvent: {} }]])(
  'resolveSupportPanelOpenContext takes %j for no session',
  (id) => {
    expect(resolveSupportPanelOpenContext(MobileCommerceSource.Theatre, id)).toBeNull();
  },
);

it.each([
  ['a withdrawn product', [null], false, false],
  ['a product that can’t be gifted', [null, { self: { canGiftInChannel: false } }], true, false],
  ['a product, to a signed-out viewer', [{ self: null }], true, true],
])('channelSalesOf: %s', (_name, products, hasSubscriptionProducts, acceptsGift) => {
  expect(channelSalesOf(products)).toEqual({ hasSubscriptionProducts, acceptsGift });
});

it.each(['null', '[true]', '{"1":"no"}', '{'])('nativePricingPreference reads %s as no choice', (text) => {
  expect(nativePricingPreference.deserialize(text)).toEqual({});
});

it('useProminentEntry stores the choice of a viewer whom the service names only later', async () => {
  const { platform } = createTestPlatform({ session: { isLoggedIn: true } });
  const { result, rerender } = renderHookWithProviders(() => useProminentEntry(), { platform });
  await act(async () => {});
  act(() => result.current.setShowWebPricing(true));
  expect(result.current.showWebPricing).toBe(true);
  await act(async () => setViewerIdentity({ userId: '7' }));
  platform.session = { ...platform.session, userId: '7' };
  rerender();
  expect([result.current.showWebPricing, getStorageValue(nativePricingPreference)]).toEqual([
    true,
    { 7: false },
  ]);
});
