import { act, render, renderHook } from '@testing-library/react';
import { createElement, type ReactNode } from 'react';
import { expect, test, vi } from 'vitest';
import { type ChannelPromotions, NO_PROMOTIONS } from '#app/commerce/promotions';
import { endUnnamedViewer } from '#app/platform';
import { type Channel, ChannelProvider } from '#app/theatre-session';
import { createTestPlatform, TestProviders } from '#test/kit';
import { BannerOverVideo } from './banner';
import { pickTheatrePromo, type TheatrePromo } from './promo';
import {
  previewPromoBanner,
  useBannerSessionStore,
  usePromoBannerImpressions,
  usePromoBannerSession,
} from './session';
import { useTheatrePromoBanner } from './use-promo-banner';

const END = new Date('2099-01-01');
const sub = {
  smallestDiscount: 15,
  promoEndDate: END,
  promoID: 'p',
  offerIDs: ['o'],
  eligibilityFilter: 'CHAMBER_FPSO',
};
const gift = (eligibilityFilter: string) => ({
  discountPercent: 20,
  endDate: END,
  minQuantity: 10,
  eligibilityFilter,
  promotionId: 'p',
  offerId: 'o',
});
const pick = (offered: Partial<ChannelPromotions>) => pickTheatrePromo({ ...NO_PROMOTIONS, ...offered });

test.each<[string | undefined, Partial<ChannelPromotions>]>([
  ['promtide_sub', { promtide: sub, giftMatchEnd: END }],
  ['promtide_gift_match', { giftMatchEnd: END, gifts: [gift('CREATOR_LED')] }],
  ['creator_led', { pushed: sub, gifts: [gift('CREATOR_LED')] }],
  ['targeted_channel_sub', { targeted: sub, gifts: [gift('LOYAL_GIFTER')] }],
  ['targeted_gift_discount', { gifts: [gift('EXPIRING_GIFT'), gift('LOYAL_GIFTER')] }],
  ['sitewide_gift', { gifts: [gift('EXPIRING_GIFT')] }],
  [undefined, { pushed: { ...sub, offerIDs: [] }, gifts: [gift('BIG_SKU')] }],
])('pickTheatrePromo: %s', (kind, offered) => {
  expect(pick(offered)?.kind).toBe(kind);
});

test('usePromoBannerImpressions reports once per channel and viewer, and the element only with an offer', () => {
  const { platform, events } = createTestPlatform();
  const { rerender } = renderHook(
    ({ promo, login }) => usePromoBannerImpressions(promo, { id: '7', login }),
    {
      initialProps: { promo: pick({ giftMatchEnd: END }), login: 'orla' },
      wrapper: ({ children }) => createElement(TestProviders, { platform }, children),
    },
  );
  const reported = () => events.splice(0).map(({ event }) => event);
  const banner = ['commerce_promotion_banner_impression', 'availability'];
  expect(reported()).toEqual(banner);
  for (const promo of [pick({ pushed: sub }), null, pick({ pushed: sub })])
    rerender({ promo, login: 'orla' });
  expect(reported()).toEqual(['commerce_promotion_element_impression']);
  const visitPax = () => rerender({ promo: pick({ giftMatchEnd: END }), login: 'pax' });
  visitPax();
  visitPax();
  expect(reported()).toEqual(banner);
  act(endUnnamedViewer);
  visitPax();
  expect(reported()).toEqual(banner);
});

test('usePromoBannerSession dismisses what the banner has announced before the next channel shows it', () => {
  const { rerender } = renderHook(usePromoBannerSession, { initialProps: 'orla' });
  renderHook(() => usePromoBannerImpressions(pick({ pushed: sub }), { id: '7', login: 'orla' })).unmount();
  const isDismissed = () => useBannerSessionStore.getState().dismissedIds.has(sub.promoID);
  expect(isDismissed()).toBe(false);
  rerender('pax');
  expect(isDismissed()).toBe(true);
});

const CHANNEL = { id: '7', login: 'orla', displayName: 'Orla', viewer: { isLoggedIn: false } } as Channel;

function setUpChannel() {
  const { platform, events } = createTestPlatform();
  const wrapper = ({ children }: { children?: ReactNode }) =>
    createElement(TestProviders, { platform }, createElement(ChannelProvider, { value: CHANNEL }, children));
  return { events, wrapper };
}

test('BannerOverVideo reports an impression, and leaves a viewer who ignores it after 6 s', () => {
  vi.useFakeTimers();
  const { events, wrapper } = setUpChannel();
  const promo = pick({ pushed: sub }) as TheatrePromo;
  const onDismiss = vi.fn();
  render(createElement(BannerOverVideo, { promo, channelDisplayName: 'Orla', onDismiss }), { wrapper });
  expect(events[0]?.event).toBe('commerce_promotion_banner_impression');
  vi.advanceTimersByTime(5999);
  expect(onDismiss).not.toHaveBeenCalled();
  vi.advanceTimersByTime(1);
  expect(onDismiss).toHaveBeenCalledOnce();
});

test('previewPromoBanner shows a sample until it is dismissed, and reports no impression', () => {
  const { events, wrapper } = setUpChannel();
  const { result } = renderHook(
    () => {
      const banner = useTheatrePromoBanner();
      usePromoBannerImpressions(banner?.promo ?? null, CHANNEL);
      return banner;
    },
    { wrapper },
  );
  expect(result.current).toBeNull();
  act(() => previewPromoBanner('sitewide_gift'));
  expect(result.current?.promo).toMatchObject({ product: 'gift', discountPercent: 30, minQuantity: 5 });
  act(() => result.current?.onDismiss());
  expect(result.current).toBeNull();
  expect(events).toEqual([]);
});
