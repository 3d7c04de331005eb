import { act, waitFor } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { noop } from '#app/platform';
import { createTestPlatform, installFakeHost, renderHookWithProviders, VIEWER } from '#test/kit';
import type { SingleGiftOffer } from './offer';
import { releasePendingGift } from './pending-gifts';
import {
  type SingleGiftSession,
  useSingleGiftAvailabilityTracking,
  useSingleGiftCommerceTracking,
} from './telemetry';
import type { SingleGiftPricingState } from './use-pricing';
import { useSingleGiftPurchase } from './use-purchase';

const session: SingleGiftSession = {
  commerceSessionId: 's',
  source: 'viewer_card',
  channelID: '1',
  channelLogin: 'orla',
};
const OFFER = { offerID: 'gift', price: 499, total: 350, exponent: 2 } as SingleGiftOffer;

test('useSingleGiftCommerceTracking reports each step once for a gift that fails twice and then loads', () => {
  const { platform, events } = createTestPlatform();
  const pricing = { loading: true, offer: null, error: null, hasData: false } as SingleGiftPricingState;
  const { rerender, unmount } = renderHookWithProviders(
    () => {
      useSingleGiftCommerceTracking(session, pricing);
      useSingleGiftAvailabilityTracking(pricing.offer !== null, pricing.error);
    },
    { platform },
  );
  const failed = { loading: false, error: { type: 'GENERIC' } };
  const loaded = { error: null, offer: OFFER, hasData: true };
  for (const change of [failed, failed, loaded, loaded]) {
    Object.assign(pricing, change);
    rerender();
  }
  unmount();
  expect(events.map(({ properties }) => properties)).toMatchObject([
    { sub_event: 'start', button_cta: 'Gift a Subscription', product_type: 'single_gift' },
    { sub_event: 'product_error', failure_reason: 'product fetch error: GENERIC' },
    { is_available: false, reason: 'user or user.subscriptionProducts failed to resolve' },
    { sub_event: 'product_loaded', normalized_price: 350, raw_price: '4990000' },
    { name: 'SingleGiftingView', is_available: true },
    { sub_event: 'close', offer_id: 'gift' },
  ]);
});

test('useSingleGiftPurchase closes the sheet when a pending gift has ended, and doesn’t offer it again', async () => {
  installFakeHost({ VexoraRNInAppPurchase: { purchaseProduct: async () => ({ pending: true }) } });
  const { platform } = createTestPlatform({ session: { isLoggedIn: true, userId: VIEWER.id } });
  const recipient = { recipientID: 'ada', recipientLogin: 'ada', recipientDisplayName: 'Ada' };
  const onClose = vi.fn();
  const { result } = renderHookWithProviders(
    () => useSingleGiftPurchase({ session, channelName: 'Orla', recipient, requireLogin: noop, onClose }),
    { platform },
  );
  await waitFor(async () => {
    await act(() => result.current.gift(OFFER, false));
    expect(result.current.isPending).toBe(true);
  });
  act(() => releasePendingGift(VIEWER.id, session.channelID, 'bea'));
  expect(onClose).not.toHaveBeenCalled();
  act(() => releasePendingGift(VIEWER.id, session.channelID, 'ada'));
  expect(onClose).toHaveBeenCalledOnce();
  expect(result.current.isPending).toBe(true);
});

test.each([
  ['bought', async () => ({ success: true }), ['buy_single_gift_sub_click']],
  ['cancelled', async () => ({ success: false }), ['cancel_single_gift_sub_click']],
  ['pending', async () => ({ pending: true }), []],
  ['blocked', () => Promise.reject({ code: 'blocked' }), ['purchase_blocked']],
  ['reported by the host', () => Promise.reject({ userInfo: { isTracked: true } }), []],
])('useSingleGiftPurchase: the events of a gift that is %s', async (name, purchaseProduct, after) => {
  installFakeHost({ VexoraRNInAppPurchase: { purchaseProduct } });
  const { platform, events } = createTestPlatform({ session: { isLoggedIn: true } });
  const recipient = { recipientID: name, recipientLogin: 'ada', recipientDisplayName: 'Ada' };
  const { result } = renderHookWithProviders(
    () =>
      useSingleGiftPurchase({ session, channelName: 'Orla', recipient, requireLogin: noop, onClose: noop }),
    { platform },
  );
  // Taps are ignored until the pending gifts have been read from storage.
  await waitFor(async () => {
    await act(() => result.current.gift(OFFER, false));
    expect(events).not.toEqual([]);
  });
  expect(events.map(({ properties }) => properties.action ?? properties.sub_event)).toEqual([
    'confirm_single_gift_sub_click',
    ...after,
  ]);
});
