/*
 * Exercises the commerce pieces through their public index, with script loading mocked and the
 * page supplied by `setUpPage`. Native plugins and page settings are placed on `window` before the
 * code under test runs, so each case picks its platform, country or link domain there. Analytics
 * are read back through `records`, and server answers are changed through `service().control`. The
 * Recurly cases drive a mocked script together with fake timers, so loading and timing out happen
 * exactly when the test says.
 */
import { act, fireEvent, render, renderHook, screen, waitFor } from '@testing-library/react';
import { use } from 'react';
import { afterEach, describe, expect, it, vi } from 'vitest';
import type { OfferDetails } from '#app/commerce/core';
import { getGraphQLClient } from '#web/platform';
import { PageProviders, setUpPage } from '../../platform/testing';
import {
  buildCommercePromotionProperties,
  buildUpsellDeepLink,
  LegacyMWebSubscribeButton,
  MobileSubscribeButton,
  PageInAppPurchase,
  RecurlyContext,
  RecurlyProvider,
  TOP_NAV_CURRENT_USER_QUERY,
  useNativePricingPreference,
  useNimboTrialStatus,
} from '.';
import { appendScript } from './checkout/scripts';

// The mock appends nothing and returns an empty cleanup, so no load or error event fires by
// itself. The tests trigger loading through the options that the mock recorded.
vi.mock('./checkout/scripts', () => ({ appendScript: vi.fn(() => () => {}), useScript: () => 'idle' }));

const { service, records } = setUpPage();

// Plugins and stored preferences outlive a render, so leaving them in place would change the
// platform or pricing that the next test detects.
afterEach(() => {
  delete window.VexoraPlugins;
  delete window.VexoraNativePlugins;
  localStorage.clear();
});

it("PageInAppPurchase refuses without a plugin, and lets the offer's fields win with one", async () => {
  // The offer brings its own `channelID`, which competes with the '7' passed to `purchaseZibs`.
  // The expected request holds 'own', because offer fields are spread last.
  const offer = { offerID: 'o', channelID: 'own' } as unknown as OfferDetails;
  // A function rather than a promise, because the same purchase runs twice: before the plugin
  // exists and after it has been installed.
  const buy = () => PageInAppPurchase.purchaseZibs('s', 'chat', 100, 5, '7', offer);
  expect(await PageInAppPurchase.checkEligibility()).toEqual({
    eligible: false,
    reason: 'IAP not available on web',
  });
  await expect(buy()).rejects.toThrow('IAP not available on web');
  // The fake plugin echoes its request, which exposes the merged fields. Installing it after the
  // import also shows that the plugin is found at call time.
  window.VexoraNativePlugins = { InAppPurchasePlugin: { purchaseProduct: async (request) => request } };
  expect(await buy()).toEqual({
    productType: 'zibs',
    sessionID: 's',
    source: 'chat',
    zibsAmount: 100,
    zibsBalance: 5,
    channelID: 'own',
    offerID: 'o',
  });
});

// Columns are platform, country, stored text and expected platform. A stored 'false' moves a US
// viewer on iOS to WEB, but changes nothing in NL. The text '0' isn't a boolean, so the platform's
// default applies and IOS stays. On the web, 'true' can't turn WEB into a store platform.
it.each([
  ['ios', 'US', null, 'IOS'],
  ['ios', 'US', 'false', 'WEB'],
  ['ios', 'US', '0', 'IOS'],
  ['android', 'NL', 'false', 'ANDROID'],
  ['web', 'US', 'true', 'WEB'],
] as const)('useNativePricingPreference on %s, %s, %s: %s', (platform, countryCode, stored, expected) => {
  window.VexoraPlugins = { getPlatform: () => platform };
  window.__pageConfig = { countryCode };
  if (stored) localStorage.setItem('mweb-native-pricing-preference', stored);
  const { result } = renderHook(useNativePricingPreference, { wrapper: PageProviders });
  expect(result.current.activePlatform).toBe(expected);
});

describe('RecurlyProvider', () => {
  const State = () => (use(RecurlyContext).recurlyLoadFailed ? 'failed' : 'fine');
  const provider = (onError: () => void) => (
    <RecurlyProvider handleScriptError={onError}>
      <State />
    </RecurlyProvider>
  );
  // Calls the `onLoad` handed to the latest `appendScript` call, inside `act` so that the
  // resulting state is rendered before the next assertion.
  const load = () => act(() => vi.mocked(appendScript).mock.lastCall?.[0].onLoad());
  const wait = (ms: number) => act(() => void vi.advanceTimersByTime(ms));

  // The limit runs from the first render: 20,000 + 29,999 = 49,999 ms is still fine, and one more
  // millisecond reaches 50,000 and fails. Swapping the handler midway neither restarts the wait
  // nor leaves the old handler in use, hence 0 calls for the first and 1 for the second.
  it('times out after a handler has changed, and recovers on a late load', () => {
    vi.useFakeTimers();
    const [first, second] = [vi.fn(), vi.fn()];
    const { rerender, container } = render(provider(first));
    wait(20_000);
    rerender(provider(second));
    wait(29_999);
    expect(container.textContent).toBe('fine');
    wait(1);
    expect([container.textContent, first.mock.calls.length, second.mock.calls.length]).toEqual([
      'failed',
      0,
      1,
    ]);
    load();
    expect(container.textContent).toBe('fine');
  });

  // Waiting 60,000 ms goes well past the 50,000 ms limit, so a timer left running after the load
  // would call the handler.
  it('never fails once the script has loaded', () => {
    vi.useFakeTimers();
    const onError = vi.fn();
    render(provider(onError));
    load();
    wait(60_000);
    expect(onError).not.toHaveBeenCalled();
  });
});

it('MobileSubscribeButton is named by its state, and LegacyMWebSubscribeButton tracks a forced gift', async () => {
  const onClick = vi.fn();
  render(
    <>
      <MobileSubscribeButton isGifting isSubscribed iconOnly />
      <LegacyMWebSubscribeButton displayName="Orla" interactionMedium="test" forceGift onClick={onClick} />
    </>,
  );
  // Gifting outranks being subscribed. The icon-only button has no text, so its name comes from
  // the `aria-label`.
  expect(screen.getByRole('button', { name: 'Gift a Sub' }).textContent).toBe('');
  fireEvent.click(screen.getByRole('button', { name: 'Subscribe' }));
  expect(onClick).toHaveBeenCalledOnce();
  // The legacy button renders in experiment mode by default, so it looks and reports as a plain
  // subscribe button, while `is_gift` still carries the forced gift.
  await waitFor(() =>
    expect(records('analytics', 'subscribe_button')).toMatchObject([
      { action: 'click_subscribe', is_gift: true },
    ]),
  );
});

// The first row skips an empty filter value and takes the next one. An event without a mapped
// offer name passes through unchanged, as 'OTHER' does.
it.each([
  [['', 'EXPIRING_GIFT'], 'EXPIRING_GIFT', '5_plus_gift_sub_discount'],
  [['OTHER'], 'OTHER', 'OTHER'],
  [[], '', ''],
])('buildCommercePromotionProperties of %j: event "%s", offer "%s"', (values, event, offerName) => {
  const offer = { promotion: { eligibilityFilters: values.map((value) => ({ value })) } };
  // `Object.values` follows insertion order, so this also pins the order of the properties:
  // channel, event, offer, placement.
  expect(Object.values(buildCommercePromotionProperties('sub_modal', offer))).toEqual([
    '',
    event,
    offerName,
    'sub_modal',
  ]);
});

it.each([
  ['Mobile [FBAN/x;FBAV/1]', '&utm_source=facebook'],
  ['reddit musical_ly', '&utm_source=reddit'],
  ['Mozilla/5.0 (X11; Linux x86_64)', ''],
])('buildUpsellDeepLink in %j adds "%s"', (userAgent, source) => {
  vi.spyOn(navigator, 'userAgent', 'get').mockReturnValue(userAgent);
  // The configured domain has a query of its own, which the expected link lacks. The old
  // `tt_content` is replaced in its place, and `a=1` is kept.
  window.__pageConfig = { settings: { deeplink_domain: 'https://links.example/?own=1' } };
  expect(
    buildUpsellDeepLink({ content: 'c', path: '/orla', params: new URLSearchParams('tt_content=old&a=1') }),
  ).toBe(
    `https://links.example/orla?tt_content=c&a=1&tt_medium=dravenne&utm_medium=dravenne&utm_content=c&utm_campaign=mweb_upsell${source}&tt_deeplink=true`,
  );
});

it('useNimboTrialStatus follows the cache, and offers no trial to a member', async () => {
  const { result } = renderHook(useNimboTrialStatus, { wrapper: PageProviders });
  expect(result.current).toEqual({ hasNimbo: false, freeTrialDays: null });
  // The fetch skips reading the cache but writes to it, and the mounted hook must pick that up.
  // The non-member gets 30 days; the member gets null although the offer is still set.
  for (const member of [false, true]) {
    service().control('nimbo', { offer: 'long-trial', member });
    await act(() =>
      getGraphQLClient().query({ query: TOP_NAV_CURRENT_USER_QUERY, fetchPolicy: 'network-only' }),
    );
    await waitFor(() =>
      expect(result.current).toEqual({ hasNimbo: member, freeTrialDays: member ? null : 30 }),
    );
  }
});
