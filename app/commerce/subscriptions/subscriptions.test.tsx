import { act, waitFor } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { accessibility, createManualAccessibility, links, setViewerIdentity } from '#app/platform';
import { userSubscribe } from '#app/pubsub';
import {
  createTestPlatform,
  createTestPush,
  installFakeHost,
  renderHookWithProviders,
  renderWithProviders,
} from '#test/kit';
import { createContext } from '../../../service/context';
import { domains } from '../../../service/domains';
import { ledgerOf } from '../../../service/domains/commerce';
import { OPERATIONS } from '../../../service/domains/store/operations';
import { changeSettings } from '../../../service/domains/store/settings';
import { setAurix, setSubscription } from '../../../service/domains/subscriptions/state';
import { requireUser } from '../../../service/world';
import { createServiceGraphQLClient } from '../../../test/kit/service';
import { doubtStorePrices } from '../core';
import * as subs from '.';
import { findBannerPromotion } from './promotion/summary';
import { T2T3_EXPERIMENT_FLAG } from './tiers/hooks';
import { canContinueGiftAsPaid, isEligibleToUpgradeTier, upgradeFactsOf } from './tiers/upgrades';

/** The support panel's hooks, with the offers and the store of the stand-in service. */
async function openPanel(
  channelLogin: string,
  {
    storefront = 'US',
    platform: os = 'ANDROID',
    hasStore = true,
    promotions = 'granted',
    isLoggedIn = true,
    isAnonymous = false,
  } = {},
) {
  // `call` and `client` share this world, so what the store books is also what later queries
  // return.
  const { client, world } = createServiceGraphQLClient({ viewer: 'me' });
  const call = { service: createContext(world, domains), viewer: requireUser(world, 'me') };
  // Must come before the render, since the first queries already depend on the storefront and on
  // whether promotions are granted.
  changeSettings(world, { storefront, promotions });
  // Prices and purchases run the service's own operations rather than fixed answers. Only the
  // purchase is a mock, which lets a test count calls or replace an answer.
  const store = {
    checkEligibility: async () => ({ eligible: true }),
    getSkuToPricingDetails: async (request: never) => OPERATIONS.prices(call, request),
    purchaseProduct: vi.fn(
      async (purchase): Promise<unknown> => OPERATIONS.purchase(call, { receipt: 'one', purchase }),
    ),
  };
  // Without the module the panel has no store and falls back to the website.
  installFakeHost(hasStore ? { VexoraRNInAppPurchase: store } : {});
  const snackbars: string[] = [];
  // Snackbars are read through the accessibility announcer, in the order in which they are
  // announced.
  accessibility.install({ ...createManualAccessibility(), announce: (text) => void snackbars.push(text) });
  const { platform, events } = createTestPlatform({ session: { isLoggedIn, userId: call.viewer.id } });
  const callbacks = {
    refetchSubscriptionState: vi.fn(),
    hideSupportPanelMenu: vi.fn(),
    requireLogin: vi.fn(),
  };
  function usePanel() {
    const offers = subs.useSupportOffers({
      channelLogin,
      mode: 'subscribe',
      platform: os as 'ANDROID' | 'IOS',
      includeWebPricing: true,
    });
    const user = offers.data?.user;
    const benefit = user?.self?.subscriptionBenefit;
    // Tests pick an option by its place in this flat list, tier by tier: 0 is tier 1 for one
    // month, 1 is tier 1 for three months, and 4 is tier 3 for one month.
    const options = Object.values(offers.byTier).flat();
    const checkout = subs.useCheckoutHandlers({
      ...callbacks,
      isIapAvailable: offers.isIapAvailable,
      platform: 'ANDROID',
      session: {
        commerceSessionId: 's',
        source: 'theatre',
        channelId: user?.id,
        isSubscribed: Boolean(benefit),
      },
      channelLogin,
      channelDisplayName: user?.displayName ?? '',
      currentUserID: call.viewer.id,
      isGiftSubscription: false,
      currentTier: subs.tierNumberFromString(benefit?.tier),
      currentSku: benefit?.thirdPartySKU,
      isAnonymous,
      subscriptions: options,
      giftBundles: offers.bundles,
      isGiftGpoEnabled: false,
    });
    // An index past the end sends an empty id instead of throwing.
    const buy = (index: number) => checkout.handleSubscriptionSelect(options[index]?.id ?? '');
    return { ...offers, ...checkout, options, buy, urls: subs.useMobileBrowserUpgradeUrl(false, 's') };
  }
  // Rewritten on each render. A test that needs fresh values must read `result.current` again;
  // what it has taken out of it stays as it was.
  const result = {} as { current: ReturnType<typeof usePanel> };
  function Panel() {
    result.current = usePanel();
    return null;
  }
  const push = createTestPush();
  const { rerender } = renderWithProviders(<Panel />, { graphql: client, platform, push: push.client });
  // The screen below it stays.
  const unmount = () => rerender(null);
  // Tests start only when the eight bundles and the website's prices are there, so that no tap
  // meets a half-loaded panel.
  await waitFor(() =>
    expect([result.current.bundles.length, result.current.isWebLoading]).toEqual([8, false]),
  );
  // Reads the world anew on each call, so it also shows purchases booked after the panel has gone.
  const ledger = () => [...ledgerOf(world).values()].map(({ title, price }) => `${title} ${price}`);
  const { viewer } = call;
  return { result, unmount, store, snackbars, events, ledger, world, viewer, push, ...callbacks };
}

// Each row gives the channel, the storefront, the option's index and the ledger entry. In the last
// one the viewer already holds tier 1, so the purchase is an upgrade.
test.each([
  ['orla', 'US', 0, 'Orla: Tier 1, 1 month $4.87'],
  ['pax', 'JP', 0, 'Pax: Tier 1, 1 month ¥700'],
  ['sable', 'US', 4, 'Sable: Tier 3, 1 month, in place of Tier 1 $31.99'],
])(
  'the support panel: a double tap in %s (%s) buys once, though the refetch throws',
  async (channel, storefront, index, entry) => {
    const panel = await openPanel(channel, { storefront });
    // The purchase must still count as a success when the refresh after it fails.
    panel.refetchSubscriptionState.mockRejectedValue(new Error('offline'));
    // Both taps come from the same render, so the guard can't depend on state that only a new
    // render would show.
    const results = await act(() =>
      Promise.all([panel.result.current.buy(index), panel.result.current.buy(index)]),
    );
    expect(results.map(({ success }) => success)).toEqual([true, false]);
    // A third tap, while the sheet slides away.
    await act(() => panel.result.current.buy(index));
    // Counts all three taps.
    expect(panel.store.purchaseProduct).toHaveBeenCalledOnce();
    // Joining the ledger makes a second entry fail the comparison as well. Letter case is ignored.
    expect(panel.ledger().join().toLowerCase()).toBe(entry.toLowerCase());
    expect(panel.snackbars).toEqual([expect.stringMatching(/^Subscribed to/)]);
    expect(panel.hideSupportPanelMenu).toHaveBeenCalledOnce();
  },
);

test('the support panel: of two gift bundles of one size the cheaper is sold, at the price shown', async () => {
  const { result, ledger } = await openPanel('orla');
  // Takes the first bundle of this size, so the price check below also proves which of the two was
  // kept.
  const bundle = result.current.bundles.find(({ giftCount }) => giftCount === 10);
  // 64.90 less 20% is 51.92, and the ledger must show that same amount.
  expect(bundle).toMatchObject({ currentPrice: 51.92, originalPrice: 64.9 });
  await act(() => result.current.handleBundleSelect(bundle?.id ?? ''));
  expect(ledger()).toEqual(['Orla: 10 gifts to the community $51.92']);
});

test('the support panel names the channel of gifts that are booked once it has gone', async () => {
  const { result, snackbars, unmount } = await openPanel('orla');
  const bundle = result.current.bundles.find(({ giftCount }) => giftCount === 5);
  // Not awaited, so that the panel goes while the store is still at work. The channel's name has
  // to outlive it.
  const purchase = result.current.handleBundleSelect(bundle?.id ?? '');
  unmount();
  await act(() => purchase);
  expect(snackbars).toEqual([expect.stringMatching('5 subscriptions in .*Orla.*’s channel')]);
});

test.each(['ANDROID', 'IOS'])(
  'the support panel (%s): a discount ends with its promotion',
  async (platform) => {
    // Faked before the panel opens, so that the deadlines it sets run on the clock that the test
    // moves.
    vi.useFakeTimers({ shouldAdvanceTime: true });
    const { result } = await openPanel('orla', { platform });
    // Gives true for a lowered price and undefined for an option that no longer has an original
    // price, so the end of a discount shows as undefined.
    const prices = () => {
      const { options, bundles } = result.current;
      return [options[0], bundles.find(({ giftCount }) => giftCount === 10)].map(
        (one) => one?.originalPrice && one.currentPrice < one.originalPrice,
      );
    };
    expect(prices()).toEqual([true, true]);
    // Two days take the clock past the end of both promotions.
    act(() => void vi.advanceTimersByTime(2 * 86_400_000));
    await waitFor(() => expect(prices()).toEqual([undefined, undefined]));
  },
);

test('the support panel stops selling what its viewer is given, though the service registers that late', async () => {
  vi.useFakeTimers({ shouldAdvanceTime: true });
  const { result, push, world, viewer } = await openPanel('orla');
  const benefit = () => result.current.data?.user?.self?.subscriptionBenefit;
  // The only push in this test. What the panel learns later must come from asking again by itself.
  act(() => push.send(userSubscribe(viewer.id), { type: 'user-subscribed' }));
  await act(() => vi.advanceTimersByTimeAsync(1500));
  // The service doesn't have the subscription yet, so the panel's early requests find nothing.
  expect(benefit()).toBeNull();
  const gift = { tier: '1000', platform: 'WEB', isGift: true, paidUntil: world.now() + 86_400_000 } as const;
  // Changes the world directly and tells the panel nothing.
  setSubscription(world, viewer, requireUser(world, 'orla'), gift);
  // One more second is enough for a later request to find the gift.
  await act(() => vi.advanceTimersByTimeAsync(1000));
  await waitFor(() => expect(benefit()).toMatchObject({ gift: { isGift: true } }));
});

// The percentages stand in the order subscription, gift. An empty list means that neither banner
// is shown.
test.each([
  ['the store grants them', {}, [25, 20]],
  ['the store refuses them to this account', { promotions: 'refused' }, []],
  ['only the website sells', { hasStore: false }, []],
])('the support panel announces the promotions that lower its prices: %s', async (_, phone, percents) => {
  const { data, options, bundles } = (await openPanel('orla', phone)).result.current;
  const announced = [
    findBannerPromotion(data, 'subscribe', options),
    findBannerPromotion(data, 'gift', bundles),
  ];
  // A missing banner adds nothing to the list, so one banner too few changes its length.
  expect(announced.flatMap((one) => one?.discountPercent ?? [])).toEqual(percents);
});

test('the support panel buys only on `success: true`; a failure shows the modal and is reported once', async () => {
  const { result, store, events, snackbars } = await openPanel('orla');
  // The first answer carries the string `'true'`, not the boolean, and counts as cancelled; the
  // second is a real failure.
  store.purchaseProduct
    .mockResolvedValueOnce({ success: 'true' })
    .mockRejectedValueOnce(new Error('declined'));
  expect(await act(() => result.current.buy(0))).toEqual({ success: false, cancelled: true });
  // A cancelled purchase leaves no trace: no event, no snackbar, no modal.
  expect([events, snackbars, result.current.showPurchaseError]).toEqual([[], [], false]);
  await act(() => result.current.buy(0));
  expect(result.current.showPurchaseError).toBe(true);
  // Events without a failure reason are dropped, so a single entry proves that the failure was
  // reported once.
  expect(events.flatMap(({ properties }) => properties.failure_reason ?? [])).toEqual([
    'purchase failed: InAppPurchase bridge error: declined',
  ]);
});

test.each([true, false])(
  'a response after the panel has gone (bought: %s) shows a snackbar and closes nothing',
  async (isBought) => {
    const panel = await openPanel('orla');
    if (!isBought) panel.store.purchaseProduct.mockRejectedValue(new Error());
    // Started but not awaited, so the answer comes after the unmount.
    const purchase = panel.result.current.buy(0);
    panel.unmount();
    await act(() => purchase);
    expect(panel.snackbars).toHaveLength(1);
    // The subscription is fetched again after a failure too, not only after a purchase.
    expect(panel.refetchSubscriptionState).toHaveBeenCalledOnce();
    // With the panel gone, hiding the menu could close something that was opened since.
    expect(panel.hideSupportPanelMenu).not.toHaveBeenCalled();
  },
);

test.each([true, false])(
  'the next viewer isn’t told what came of a purchase (bought: %s)',
  async (isBought) => {
    const panel = await openPanel('orla');
    // The buyer must be set first, so that the later change counts as a switch from one viewer to
    // another.
    setViewerIdentity({ userId: panel.viewer.id });
    if (!isBought) panel.store.purchaseProduct.mockRejectedValue(new Error());
    const purchase = panel.result.current.buy(0);
    // Switches viewers while the purchase is under way.
    setViewerIdentity({ userId: 'next' });
    await act(() => purchase);
    expect([panel.snackbars, panel.result.current.showPurchaseError]).toEqual([[], false]);
    // Silence doesn't undo the purchase: one entry if it was bought, none if it failed.
    expect(panel.ledger()).toHaveLength(Number(isBought));
  },
);

test('the support panel: a signed-out viewer is asked to sign in, and the store is not called', async () => {
  const { result, store, requireLogin } = await openPanel('orla', { isLoggedIn: false });
  await act(() => result.current.buy(0));
  // One request to sign in, no purchase.
  expect([requireLogin.mock.calls.length, store.purchaseProduct.mock.calls.length]).toEqual([1, 0]);
});

test("the support panel: without a store the website's prices show, and a choice opens its page", async () => {
  const openURL = vi.fn(async () => {});
  links.install({ openURL });
  const { result } = await openPanel('kestrel', { hasStore: false });
  expect(result.current.options[0]?.currentPrice).toBe(6.49);
  // Index 1 is tier 1 for three months and index 4 is tier 3 for one month, which the two URLs
  // below must show.
  await result.current.buy(1);
  await result.current.buy(4);
  const session = 'mobile_commerce_session_id=s';
  // A string given to `toMatch` is looked up as plain text, so the `?` stands for itself.
  expect(openURL.mock.calls.join()).toMatch(`/subs/kestrel?${session}&months=3`);
  expect(openURL.mock.calls.join()).toMatch(`/products/kestrel_3000?${session}&months=1`);
});

test.each([true, false])(
  'the support panel: without a store, gifts are anonymous: %s',
  async (isAnonymous) => {
    const openURL = vi.fn(async (_url: string) => {});
    links.install({ openURL });
    const { result } = await openPanel('kestrel', { hasStore: false, isAnonymous });
    const bundle = result.current.bundles.find(({ giftCount }) => giftCount === 10);
    await result.current.handleBundleSelect(bundle?.id ?? '');
    // The choice of anonymity has to travel in the URL, as the website completes the gift.
    expect(openURL.mock.lastCall?.[0]).toContain(`gift_count=10&is_anonymous=${isAnonymous}`);
  },
);

test('the support panel shows cheaper web prices, and gives each checkout URL a code of its own', async () => {
  const { options, bundles, webData, urls } = (await openPanel('pax')).result.current;
  const web = subs.transformSubscriptionsByTier(webData, null, 'webOffers').tier1;
  // 4.99 instead of 6.49 saves 1.50, about 23.1%, which is shown as 23.
  const [month] = subs.applyWebPricing(options, subs.computeWebPricingByOfferId(options, web));
  expect(month).toMatchObject({
    currentPrice: 4.99,
    originalPrice: 6.49,
    discountPercent: 23,
    opensWebCheckout: true,
  });
  // The bundle of ten stands at index 3; 64.90 less 39.90 gives the savings of 25.
  const ten = subs.applyGiftWebPricing(bundles, subs.computeGiftWebPricingByBundleId(bundles, webData))[3];
  expect(ten).toMatchObject({ giftCount: 10, currentPrice: 39.9, savingsAmount: 25 });
  // Asks twice at once for the same product, so a code shared between the two requests would show
  // up below.
  const resolved = await act(() => Promise.all([urls.resolveUrl('a/b?', 1), urls.resolveUrl('a/b?', 1)]));
  const [first, second] = resolved.map(({ url }) => new URL(url));
  // The slash and the question mark in the product's name are escaped; left as they are, they
  // would change the path and start the query too early.
  expect(first?.searchParams.get('next')).toMatch(
    /^\/products\/a%2Fb%3F\?mobile_commerce_session_id=s&months=1/,
  );
  expect(first?.hash).not.toBe(second?.hash);
});

test('useMobileBrowserSubsUrl gains the relay code once that has come', async () => {
  const { platform } = createTestPlatform({ session: { isLoggedIn: true } });
  const graphql = createServiceGraphQLClient({ viewer: 'me' }).client;
  const { result } = renderHookWithProviders(() => subs.useMobileBrowserSubsUrl(true, 'orla', 's', 'gift'), {
    platform,
    graphql,
  });
  // The pattern ends right after the query, so the first URL has no code yet and can be used
  // without waiting for it.
  expect(result.current.url).toMatch(
    /\/subs\/orla\?lang=en&mobile_commerce_session_id=s&platform_origin=ios&gift=true$/,
  );
  await waitFor(() => expect(result.current.url).toContain('#relayToken='));
});

test('handleAurixSubscribe spends the credit once', async () => {
  const { result, world, viewer, ledger, snackbars } = await openPanel('orla');
  setAurix(world, viewer, 'available');
  // Taken from one render and used throughout, so the handler must not rely on values of that
  // render to know that the credit is gone.
  const { handleAurixSubscribe: spend } = result.current;
  // The second call fails without a snackbar of its own: the three messages below belong to the
  // first call and the two later ones.
  expect(await act(() => Promise.all([spend(), spend()]))).toEqual([{ success: true }, { success: false }]);
  expect(await act(spend)).toEqual({ success: false });
  // A new credit rules out the lack of one, so the existing subscription is what stops the next
  // attempt.
  setAurix(world, viewer, 'available');
  expect(await act(spend)).toEqual({ success: false });
  expect(ledger()).toHaveLength(1);
  expect(snackbars).toEqual([
    'Subscribed with Aurix',
    "You don't have an Aurix credit to spend right now.",
    "You're already subscribed to this channel, so your Aurix credit wasn't spent.",
  ]);
});

test('handleAurixSubscribe fails on a response without its record', async () => {
  // Only what this handler needs is filled in, hence the cast.
  const options = { session: { channelId: '1' }, currentUserID: '2', refetchSubscriptionState: vi.fn() };
  const { result } = renderHookWithProviders(() => subs.useCheckoutHandlers(options as never), {
    graphql: { SpendAurixSubscriptionCreditMutation: { spendSubscriptionCredit: null } },
  });
  expect(await act(result.current.handleAurixSubscribe)).toEqual({ success: false });
  // Even without a record the subscription is fetched again, as the service may have booked
  // something.
  expect(options.refetchSubscriptionState).toHaveBeenCalledWith({});
});

// Exactly 24 hours left still allows an upgrade and 23.5 no longer does. The other rows have
// plenty of time left, so something else in the benefit rules the upgrade out; the last is a gift
// that can only be continued as paid.
test.each([
  [{ platform: 'WEB' }, 24, true, false],
  [{ platform: 'WEB' }, 23.5, false, false],
  [{ platform: 'IOS' }, 99, false, false],
  [{ platform: 'ANDROID', isDNRd: true }, 99, false, false],
  [{ platform: 'WEB', purchasedWithAurix: true }, 99, false, false],
  [{ platform: 'WEB', tier: '3000', gift: { isGift: true } }, 99, false, true],
])('isEligibleToUpgradeTier: %j, %d hours left: %s, continue as paid %s', (benefit, hours, ...expected) => {
  // With "now" at the epoch, the hours left are simply the end time: 24 hours gives midnight on 2
  // January 1970.
  const endsAt = new Date(hours * 3_600_000).toISOString();
  // The benefit is spread last, so a row can replace the default tier 1000. The final `false`
  // keeps the 24-hour rule in force.
  const facts = upgradeFactsOf({ tier: '1000', endsAt, ...benefit }, new Date(0), false);
  expect([isEligibleToUpgradeTier(facts), canContinueGiftAsPaid(facts)]).toEqual(expected);
});

test('useT2T3Experiment goes on selling higher tiers when the store, asked again, fails', async () => {
  // Rejects by default; the next line puts a single good answer in front of that.
  const getAppStoreCountryCode = vi.fn().mockRejectedValue(new Error('silent'));
  getAppStoreCountryCode.mockResolvedValueOnce({ countryCode: 'US' });
  installFakeHost({ VexoraRNInAppPurchase: { getAppStoreCountryCode } });
  const { platform } = createTestPlatform({ flags: { [T2T3_EXPERIMENT_FLAG]: 'treatment' } });
  const open = () => renderHookWithProviders(() => subs.useT2T3Experiment(), { platform }).result;
  const first = open();
  await waitFor(() => expect(first.current.isEnabled).toBe(true));
  // Makes the hook ask the store again at its next mount, which the count of two below confirms.
  doubtStorePrices();
  const second = open();
  // Checked without waiting: the country known from before must serve while the new request runs.
  expect(second.current.isEnabled).toBe(true);
  // Lets the rejected request settle, so that the last check sees the state after the failure.
  await act(async () => {});
  expect([getAppStoreCountryCode.mock.calls.length, second.current.isEnabled]).toEqual([2, true]);
});
