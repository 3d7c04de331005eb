import { act, renderHook } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { resolveVisibleRowItems, useVisibleRowItems } from '#app/components';
import {
  accessibility,
  createManualAccessibility,
  createManualNetwork,
  formatDisplayName,
  getGeoCountry,
  getNetworkType,
  getViewerIdentity,
  hapticSelection,
  hapticSuccess,
  haptics,
  markGeoCountryResolved,
  network,
  setGeoCountry,
  setNetworkType,
  setNetworkTypeFromState,
  setViewerIdentity,
  startNetworkTypeSync,
  subscribeGeoCountry,
  toSemverAppVersion,
  useIsGeoCountryResolved,
  useReduceMotion,
} from '..';

it('setGeoCountry keeps a known country, as it was received', () => {
  const heard = vi.fn();
  const { result } = renderHook(useIsGeoCountryResolved);
  subscribeGeoCountry(heard);
  act(() => markGeoCountryResolved());
  expect([getGeoCountry(), result.current]).toEqual([undefined, true]);
  for (const code of ['de', 'de', '', null]) act(() => setGeoCountry(code));
  expect([getGeoCountry(), heard.mock.calls.length]).toEqual(['de', 2]);
});

it('setViewerIdentity clears the identity without id and login', () => {
  setViewerIdentity({ userId: '1', login: 'ann' });
  expect(getViewerIdentity()).toEqual({ userId: '1', login: 'ann' });
  setViewerIdentity({});
  expect(getViewerIdentity()).toEqual({});
});

it('startNetworkTypeSync follows the network type, and ignores reports without one', () => {
  const port = createManualNetwork();
  network.install(port);
  startNetworkTypeSync();
  const seen = ['wifi', '', 'satellite'].map((type) => {
    port.report(type);
    return getNetworkType();
  });
  setNetworkTypeFromState(null);
  expect([...seen, getNetworkType()]).toEqual(['wifi', 'wifi', 'unknown', 'unknown']);
  setNetworkType(undefined);
  expect(getNetworkType()).toBeUndefined();
});

it('useReduceMotion follows the system setting', () => {
  const port = createManualAccessibility();
  accessibility.install(port);
  const { result } = renderHook(useReduceMotion);
  expect(result.current).toBe(false);
  act(() => port.set({ isReduceMotionOn: true }));
  expect(result.current).toBe(true);
});

it.each([
  ['26.4.1 (1234)', '26.4.1'],
  [' 026.04', '26.4.0'],
  ['1.2.3.4', '1.2.3'],
  ['00.00.00', '0.0.0'],
  ['v1.2', ''],
  [null, ''],
])('toSemverAppVersion reads the version %j as %j', (text, version) => {
  expect(toSemverAppVersion(text)).toBe(version);
});

it('hapticSelection vibrates from the first refusal on, and ignores other failures', async () => {
  const play = vi.fn(() => Promise.reject(Object.assign(new Error(), { code: 'ERR_BUSY' })));
  const vibrate = vi.fn();
  haptics.install({ play, vibrate });
  hapticSelection();
  await Promise.resolve();
  expect(vibrate).not.toHaveBeenCalled();
  play.mockRejectedValue(Object.assign(new Error(), { code: 'ERR_UNAVAILABLE' }));
  hapticSuccess();
  await vi.waitFor(() => expect(vibrate.mock.calls).toEqual([[15]]));
  hapticSelection();
  expect([play.mock.calls.length, vibrate.mock.calls.length]).toEqual([2, 2]);
});

it.each([
  ['ann', 'Ann', 'Ann'],
  ['ann', 'アン', 'アン (ann)'],
  ['', 'アン', 'アン'],
  ['ann', '', 'ann'],
  [null, undefined, ''],
])('formatDisplayName names %j with the display name %j %j', (login, displayName, name) => {
  expect(formatDisplayName(login, displayName)).toBe(name);
});

it('resolveVisibleRowItems finds the items of a row that can be seen whole', () => {
  const row = { itemCount: 5, itemWidth: 100, leadingInset: 16 };
  expect(resolveVisibleRowItems({ ...row, itemPitch: 110, scrollX: 0, viewportWidth: 320 })).toEqual([0, 1]);
  const { result } = renderHook(() => useVisibleRowItems({ ...row, gap: 10 }));
  expect(result.current.visibleItems).toEqual([]);
  act(() => {
    result.current.onViewportLayout({ nativeEvent: { layout: { width: 320 } } });
    result.current.onScrollSettle({ x: 126 });
  });
  expect(result.current.visibleItems).toEqual([1, 2, 3]);
});
