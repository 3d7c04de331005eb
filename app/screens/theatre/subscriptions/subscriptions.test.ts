import { act, waitFor } from '@testing-library/react';
import { describe, expect, it } from 'vitest';
import { noop, setViewerIdentity } from '#app/platform';
import { getStorageValue, setStorageValue } from '#app/storage';
import { MobileCommerceSource } from '#app/telemetry';
import { createTestPlatform, installFakeHost, renderHookWithProviders } from '#test/kit';
import { createServiceGraphQLClient } from '../../../../test/kit/service';
import { channelSalesOf } from '../state';
import { toRows } from './gifts/grid-rows';
import { usePanelOffers } from './model/use-panel-offers';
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

it.each([
  ['the store’s prices don’t wait', false],
  ['the website’s prices wait', true],
])('usePanelOffers: %s until the store has named its country', async (_name, prefersWebsite) => {
  let nameCountry: (answer: { countryCode: string }) => void = noop;
  const country = new Promise((resolve) => {
    nameCountry = resolve;
  });
  installFakeHost({ VexoraRNInAppPurchase: { getAppStoreCountryCode: () => country } });
  const { client } = createServiceGraphQLClient({ viewer: 'me' });
  const { platform } = createTestPlatform({ session: { isLoggedIn: true, userId: '7' } });
  setStorageValue(nativePricingPreference, { 7: !prefersWebsite });
  const options = {
    channelLogin: 'orla',
    commerceSessionId: 's',
    mode: 'subscribe',
    platform: 'IOS',
    initialTier: undefined,
  } as const;
  const { result } = renderHookWithProviders(() => usePanelOffers(options), { graphql: client, platform });
  await waitFor(() => expect(result.current.offers.loading).toBe(false));
  expect([result.current.loading, result.current.pricingSwitch]).toEqual([prefersWebsite, null]);
  await act(async () => nameCountry({ countryCode: 'US' }));
  await waitFor(() => expect(result.current.loading).toBe(false));
  expect(result.current.pricingSwitch?.showWebPricing).toBe(prefersWebsite);
});
