/*
 * Checks how a channel's promotions are chosen, pushed, kept and ended. The derivations run
 * directly on hand-built offers, while the hook tests mount the source, the reader and the
 * impression hook together through `mountButton`. There a pushed activation goes into
 * `liveActivations`, is matched with what the store sells, and reaches the result through
 * `channelPromotions`. Both stores are module state, so a second mount in the same test sees what
 * the first one left.
 */
import { act } from '@testing-library/react';
import { Platform } from 'react-native';
import { afterEach, expect, test, vi } from 'vitest';
import { noteServiceTime } from '#app/platform';
import { userPromotionActivation } from '#app/pubsub';
import {
  CHANNEL,
  createFakeStore,
  createTestPlatform,
  createTestPush,
  installFakeHost,
  OTHER_CHANNEL,
  OTHER_VIEWER,
  renderHookWithProviders,
  VIEWER,
} from '#test/kit';
import { type SellOffers, useRunningPromotions } from '../core';
import type { SupportOffer } from '../subscriptions';
import { resolveGiftPromotion } from './campaigns';
import { useSubscribeButtonPromoImpression } from './impressions';
import { derivePromoFromOffers, TARGETED_PROMO_FILTERS } from './offers';
import { usePromotionSource } from './source';
import { liveActivations } from './store';
import { useTargetedPromo } from './subscribe-promo';

// Spies on `Platform.OS` and `Math.random` would otherwise carry over into the next test.
afterEach(() => void vi.restoreAllMocks());

/**
 * By default the offer passes the targeted filters on Android, so a row changes just the property
 * it is about. The id serves both offer and promotion, which lets `promoID` tell the winner.
 * Destructuring defaults replace only undefined, so `endAt: null` stays null.
 */
function offer(id: string, discountPercent: number, changes: Record<string, unknown> = {}) {
  const { platform = 'ANDROID', isEligible = true, endAt = '2099-01-01', value = 'LAPSED_SPENDER' } = changes;
  const promotion = { id, endAt, promoDisplay: { discountPercent }, eligibilityFilters: [{ value }] };
  return { id, platform, eligibility: { isEligible }, promotion } as SupportOffer;
}

test.each([
  ['the smallest discount', [offer('a', 20), offer('b', 10)], 'b'],
  ['the earlier of a tie', [offer('a', 10), offer('b', 10)], 'a'],
  ['no empty discount', [offer('a', 0), offer('b', Number.NaN)], undefined],
  ['no unreadable end', [offer('a', 10, { endAt: 'soon' }), offer('b', 10, { endAt: null })], undefined],
  [
    'nothing unbuyable',
    [offer('a', 10, { platform: 'WEB' }), offer('b', 10, { isEligible: false })],
    undefined,
  ],
  ['no other filter', [offer('a', 10, { value: 'PROMTIDE' })], undefined],
])('derivePromoFromOffers picks %s', (_title, offers, id) => {
  // With no matching offer the optional chaining gives undefined, which is what the rows without a
  // winner expect.
  expect(derivePromoFromOffers(offers, TARGETED_PROMO_FILTERS)?.promoID).toBe(id);
});

// A discount of 12.5 comes out as 13 and one of 0 as no campaign. The last row has a running
// campaign with 20 percent, but under a flag that yields no gift discount.
test.each([
  ['expiring_gift_promotion_dates', 12.5, 13],
  ['expiring_gift_promotion_dates', 0, undefined],
  ['project_pindle_subs_callout_dates_Q3_2025', 20, undefined],
])('resolveGiftPromotion: %s with %d', (flag, discountPercent, expected) => {
  const campaign = { startDate: '2020-01-01', endDate: '2099-01-01', discountPercent };
  const { flags } = createTestPlatform({ flags: { [flag]: campaign } }).platform;
  expect(resolveGiftPromotion(flags, Date.now())?.discountPercent).toBe(expected);
});

// Offer 'a' has the smaller discount, so it would win if the platform were not compared first.
test('an iPhone advertises the discounts of its own store', () => {
  vi.spyOn(Platform, 'OS', 'get').mockReturnValue('ios');
  const offers = [offer('a', 10), offer('b', 20, { platform: 'IOS' })];
  expect(derivePromoFromOffers(offers, TARGETED_PROMO_FILTERS)?.promoID).toBe('b');
});

/**
 * Both listings carry promotion 'p', the id that a pushed activation must share with a sold offer
 * before `usePromotionSource` accepts it.
 */
const listed = (id: string) => ({
  __typename: 'Offer',
  id,
  platform: 'ANDROID',
  quantity: null,
  listing: { chargeModel: { internal: null, external: { provider: 'google', previewSKU: id } } },
  promotion: {
    id: 'p',
    endAt: '2099-01-01',
    googlePromotionReference: 'p',
    promotionalSKU: null,
    eligibilityFilters: [{ value: 'CHAMBER_FPSO' }],
    promoDisplay: { discountPercent: 15, discountPrices: null },
  },
  promotions: null,
  eligibility: { isEligible: true, promotionInstance: null },
  tagBindings: null,
});

/**
 * Mounts one screen with its own push client and event list. `TargetedPromoOffer` answers without
 * a user, so `targeted` stays null and a result that isn't null can come only from a push. Fake
 * timers must be on before the call, because it advances the clock by 20 seconds.
 */
async function mountButton(currentUserID = VIEWER.id, store = createFakeStore()) {
  const product = { id: 'sub', name: 'sub', tier: '1000', gifting: null, offers: [listed('a'), listed('b')] };
  const user = { id: CHANNEL.id, login: CHANNEL.login, displayName: null, self: null };
  const readPrices = vi.fn(() => ({ user: { ...user, subscriptionProducts: [product] } }));
  installFakeHost({ VexoraRNInAppPurchase: store });
  const audience = { channelId: CHANNEL.id, currentUserID };
  const push = createTestPush();
  const { platform, events } = createTestPlatform();
  const view = renderHookWithProviders(
    () => {
      // The source writes under the key of channel and viewer, and `useTargetedPromo` reads by the
      // same key, so both need the same audience.
      usePromotionSource({
        ...audience,
        channelLogin: CHANNEL.login,
        hasSubscriptionProducts: true,
        canSubscribe: true,
      });
      const promoInfo = useTargetedPromo(audience);
      useSubscribeButtonPromoImpression({ ...audience, promoInfo });
      return promoInfo;
    },
    {
      platform,
      push: push.client,
      graphql: { GetSubscriptionPricing: readPrices, TargetedPromoOffer: { user: null } },
    },
  );
  // The requests wait until the page is interactive.
  await act(() => vi.advanceTimersByTimeAsync(20_000));
  // Sends a valid activation that ends 60 seconds after the call; `changes` overrides single
  // fields. The wait below uses up 100 ms of that minute.
  async function activate(changes = {}) {
    act(() =>
      push.send(userPromotionActivation(currentUserID), {
        channel_id: CHANNEL.id,
        promotion_id: 'p',
        discount_percent: 15,
        expired_at: new Date(Date.now() + 60_000).toISOString(),
        offer_ids_by_platform: { ANDROID: ['a', 'b'] },
        ...changes,
      }),
    );
    await act(() => vi.advanceTimersByTimeAsync(100));
  }
  const impressions = () => events.filter(({ event }) => event === 'commerce_promotion_element_impression');
  return { ...view, activate, impressions, readPrices };
}

// Each row spoils one field of an otherwise valid activation: another channel, an unreadable end,
// a past end, or a different eligibility filter.
test.each([
  { channel_id: OTHER_CHANNEL.id },
  { expired_at: 'soon' },
  { expired_at: '2020-01-01' },
  { eligibility_filters: ['TARGETED_PROMOTION_WATCH_STREAK_5D'] },
])('usePromotionSource ignores an activation with %j', async (changes) => {
  vi.useFakeTimers();
  const { result, activate } = await mountButton();
  await activate(changes);
  expect(result.current).toBeNull();
});

// The activation is stored under `channelId|currentUserID`, so the other viewer finds nothing and
// the first viewer finds it again without a new push. The two later mounts take 40 seconds, which
// leaves the promotion still running.
test('usePromotionSource keeps a pushed promotion for its viewer', async () => {
  vi.useFakeTimers();
  await (await mountButton()).activate();
  expect((await mountButton(OTHER_VIEWER.id)).result.current).toBeNull();
  expect((await mountButton()).result.current).not.toBeNull();
});

// The push itself is valid. It is left out because no offer that the store sells to this account
// carries promotion 'p'.
test('usePromotionSource leaves out a pushed promotion that the store refuses to this account', async () => {
  vi.useFakeTimers();
  const { result, activate } = await mountButton(VIEWER.id, createFakeStore({ grantsPromotions: false }));
  await activate();
  expect(result.current).toBeNull();
});

test('usePromotionSource: a pushed promotion outlives its screen, is reported once per offer, and ends on time', async () => {
  vi.useFakeTimers();
  const first = await mountButton();
  await first.activate();
  expect(first.impressions().map(({ properties }) => properties)).toMatchObject([
    { offer_id: 'a' },
    { offer_id: 'b' },
  ]);
  // Unmounting drops the `channelPromotions` entry, so the next screen can only rebuild the
  // promotion from `liveActivations`.
  first.unmount();

  const second = await mountButton();
  expect(second.result.current?.smallestDiscount).toBe(15);
  expect(second.impressions()).toEqual([]);
  // Some 20 of the promotion's 60 seconds have passed, so this step crosses its end and fires the
  // deadline.
  act(() => void vi.advanceTimersByTime(60_000));
  expect(second.result.current).toBeNull();
  // The deadline removes the activation itself, so a later mount can't pick it up again.
  expect(liveActivations.getState().size).toBe(0);
});

// A random value of 0.5 puts the new read in the middle of the 30-second spread, 15 seconds after
// the promotion's end.
test('usePromotionSource: phones part to read the prices after a promotion', async () => {
  vi.useFakeTimers();
  vi.spyOn(Math, 'random').mockReturnValue(0.5);
  const { activate, readPrices } = await mountButton();
  await activate();
  await act(() => vi.advanceTimersByTimeAsync(60_000));
  // Discards the reads made by mounting and by the push, so that only the one after the end is
  // counted. The end came 100 ms ago: 14 seconds more stay short of the 15, and another 2 go past
  // them.
  readPrices.mockClear();
  await act(() => vi.advanceTimersByTimeAsync(14_000));
  expect(readPrices).not.toHaveBeenCalled();
  await act(() => vi.advanceTimersByTimeAsync(2000));
  expect(readPrices).toHaveBeenCalledOnce();
});

test('a discount ends by the service’s clock, also on a phone that is five minutes behind', () => {
  // A whole second, because the Date header carries no milliseconds and the offset must come out
  // as exactly 300,000.
  const phoneMs = 1_767_000_000_000;
  vi.useFakeTimers({ now: phoneMs });
  noteServiceTime(new Headers({ Date: new Date(phoneMs + 300_000).toUTCString() }), phoneMs);
  const endAt = new Date(phoneMs + 360_000).toISOString();
  const offers = [offer('a', 10, { endAt })];
  // The offer ends 360 seconds ahead by the service's clock, which is 300 ahead of the phone, so
  // in phone time 60 seconds are left.
  expect(derivePromoFromOffers(offers, TARGETED_PROMO_FILTERS)?.promoEndDate).toEqual(
    new Date(phoneMs + 60_000),
  );
  const sell: SellOffers<SupportOffer[]> = (sold, hasEnded) => sold.filter((one) => !hasEnded(one));
  const { result } = renderHookWithProviders(() => useRunningPromotions(offers, sell));
  expect(result.current).toHaveLength(1);
  // Nothing rerenders the hook by hand here: its own timer has to drop the offer.
  act(() => void vi.advanceTimersByTime(60_000));
  expect(result.current).toHaveLength(0);
});
