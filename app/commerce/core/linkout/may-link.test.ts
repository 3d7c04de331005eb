import { act, waitFor } from '@testing-library/react';
import { Platform } from 'react-native';
import { expect, onTestFinished, test, vi } from 'vitest';
import { installFakeHost, renderHookWithProviders } from '#test/kit';
import { doubtStorePrices } from '../prices/price-cache';
import { useMayLinkToCheckout } from './may-link';

const open = () => renderHookWithProviders(() => useMayLinkToCheckout()).result;

function installStore(getAppStoreCountryCode: () => Promise<{ countryCode?: string }>) {
  installFakeHost({ VexoraRNInAppPurchase: { getAppStoreCountryCode } });
}

test.each([
  ['android', 'US', true],
  ['android', 'DE', false],
  ['android', 'unnamed', false],
  ['android', 'failing', false],
  ['android', 'none', true],
  ['ios', 'usa', true],
  ['ios', 'DEU', false],
  ['ios', 'unnamed', false],
  ['ios', 'failing', false],
  ['ios', 'none', false],
])('useMayLinkToCheckout on %s, store %s: %s', async (system, store, expected) => {
  const { OS } = Platform;
  Object.assign(Platform, { OS: system });
  onTestFinished(() => void Object.assign(Platform, { OS }));
  if (store !== 'none')
    installStore(async () => {
      if (store === 'failing') throw new Error('offline');
      return store === 'unnamed' ? {} : { countryCode: store };
    });
  const result = open();
  if (store !== 'none') expect(result.current).toBeUndefined();
  await waitFor(() => expect(result.current).toBe(expected));
});

test('useMayLinkToCheckout asks the store once for all sheets, and again when its country is in doubt', async () => {
  const countries = vi
    .fn()
    .mockResolvedValueOnce({ countryCode: 'US' })
    .mockResolvedValue({ countryCode: 'DE' });
  installStore(countries);
  const sheets = [open(), open()];
  await waitFor(() => expect(sheets.map(({ current }) => current)).toEqual([true, true]));
  expect(open().current).toBe(true);
  expect(countries).toHaveBeenCalledOnce();
  doubtStorePrices();
  const next = open();
  await waitFor(() => expect(next.current).toBe(false));
});

test('useMayLinkToCheckout asks a store again that has failed', async () => {
  vi.useFakeTimers();
  installStore(vi.fn().mockRejectedValueOnce(new Error('offline')).mockResolvedValue({ countryCode: 'US' }));
  const result = open();
  await act(() => vi.advanceTimersByTimeAsync(0));
  expect(result.current).toBe(false);
  await act(() => vi.advanceTimersByTimeAsync(4000));
  expect(result.current).toBe(true);
});
