import { expect, test } from 'vitest';
import { createTestPlatform, renderHookWithProviders } from '#test/kit';
import type { GiftBundle, SubscriptionPurchaseOption } from '../offers';
import { type CommerceTrackingOptions, useCommerceTracking } from './use-commerce-tracking';

const priced = { productId: 'p', currency: 'USD', currentPrice: 5, rawPricing: { price: 500, exponent: 2 } };
const optionOf = (durationMonths: number) => ({ ...priced, durationMonths }) as SubscriptionPurchaseOption;

function openPanel() {
  const { platform, events } = createTestPlatform();
  const options: CommerceTrackingOptions = {
    session: { commerceSessionId: 's', source: 'theatre', channelId: '', isSubscribed: false },
    mode: 'subscribe',
    subscriptions: [optionOf(3)],
    loadedSubscriptions: [optionOf(1), optionOf(3)],
    giftBundles: [{ ...priced, giftCount: 5 } as GiftBundle],
    loading: false,
    areSubscriptionsReady: false,
  };
  const { result, rerender } = renderHookWithProviders(() => useCommerceTracking(options), { platform });
  function change(changes: Partial<CommerceTrackingOptions>) {
    Object.assign(options, changes);
    rerender();
  }
  const sent = () =>
    events.map(({ properties: p }) => [p.sub_event, p.product_type, p.quantity, p.charge_interval]);
  return { trackClose: result.current.trackClose, change, sent };
}

test("useCommerceTracking reports each mode's products once, when they are ready", () => {
  const { change, sent } = openPanel();
  change({ mode: 'gift', loading: true });
  expect(sent()).toEqual([]);
  change({ mode: 'subscribe', loading: false, areSubscriptionsReady: true });
  change({ mode: 'gift' });
  change({ mode: 'subscribe' });
  expect(sent()).toEqual([
    ['product_loaded', 'subscription', 1, 1],
    ['product_loaded', 'subscription', 3, 3],
    ['product_loaded', 'community_gift', 5, undefined],
  ]);
});

test('trackClose reports the first offer on display in the current mode, if there is one', () => {
  const { trackClose, change, sent } = openPanel();
  trackClose();
  change({ mode: 'gift', giftBundles: [] });
  trackClose();
  expect(sent()).toEqual([
    ['close', 'subscription', 3, 3],
    ['close', 'community_gift', undefined, undefined],
  ]);
});
