import { expect, test } from 'vitest';
import { createTestPlatform, renderHookWithProviders } from '#test/kit';
import type { NimboTrayError, NimboTrayProduct } from '../offers';
import type { NimboTrayProps } from './props';
import { useNimboTrayTelemetry } from './use-telemetry';

const PRODUCT = {
  offer: { id: 'offer' },
  price: { currency: 'JPY', exponent: 0, priceInMinor: 700 },
  hasFreeTrial: false,
} as NimboTrayProduct;

function mountTray(product: NimboTrayProduct) {
  const { platform, events, errors } = createTestPlatform();
  const props = { visible: false, platform: 'ANDROID', commerceSessionId: '' } as NimboTrayProps;
  let trayError: NimboTrayError | undefined;
  const { rerender } = renderHookWithProviders(() => useNimboTrayTelemetry(props, product, trayError), {
    platform,
  });
  function show(commerceSessionId: string, errorDetail?: string) {
    Object.assign(props, { visible: true, commerceSessionId });
    trayError = errorDetail ? { errorType: 'google-play', errorDetail } : undefined;
    rerender();
  }
  const sent = (field: string) => events.flatMap(({ properties }) => properties[field] ?? []);
  return { show, sent, errors };
}

test('useNimboTrayTelemetry reports the offer once per commerce session, and never without one', () => {
  const { show, sent } = mountTray(PRODUCT);
  for (const session of ['', 'a', 'a', 'b']) show(session);
  expect(sent('action')).toEqual(['nimbo_button_ready', 'nimbo_button_ready']);
  expect(sent('commerce_session_id')).toEqual(['a', 'b']);
  expect([sent('display_price')[0], sent('raw_price')[0]]).toEqual(['¥700', '700000000']);
});

test('useNimboTrayTelemetry reports an error again only when it changes', () => {
  const { show, sent } = mountTray({ ...PRODUCT, price: undefined });
  for (const detail of ['no_offers_returned', 'no_offers_returned', 'android_iap_unavailable'])
    show('a', detail);
  expect(sent('failure_reason')).toEqual([
    'product fetch error: no_offers_returned',
    'product fetch error: android_iap_unavailable',
  ]);
});

test('useNimboTrayTelemetry reports an offer without a currency once, while visible', () => {
  const { show, errors } = mountTray(PRODUCT);
  expect(errors).toEqual([]);
  show('a');
  show('b');
  expect(errors.map(({ error }) => String(error))).toEqual(['Error: Missing currency in Nimbo previewPrice']);
});
