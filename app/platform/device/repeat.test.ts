import { act, renderHook } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import {
  createManualLifecycle,
  createManualNetwork,
  createRepeat,
  hasJustReturned,
  lifecycle,
  network,
  setNetworkType,
  startNetworkTypeSync,
  useRepeat,
} from '..';

it('useRepeat retries after growing pauses in the foreground, and at once when the app returns or the network changes', () => {
  vi.useFakeTimers();
  const app = createManualLifecycle();
  lifecycle.install(app);
  const retry = vi.fn();
  const { rerender } = renderHook((hasFailed: boolean) => useRepeat(hasFailed, retry), {
    initialProps: true,
  });
  const triesWithin = (seconds: number) => {
    retry.mockClear();
    act(() => void vi.advanceTimersByTime(seconds * 1000));
    return retry.mock.calls.length;
  };
  const triesAfter = (change: () => void) => {
    retry.mockClear();
    act(change);
    return retry.mock.calls.length;
  };
  expect(triesWithin(4)).toBe(1);
  expect(triesWithin(600)).toBeLessThan(25);
  expect(triesWithin(61)).toBeGreaterThan(0);
  app.moveTo('background');
  expect(triesWithin(600)).toBe(0);
  expect(triesAfter(() => app.moveTo('active'))).toBe(1);
  setNetworkType('wifi');
  expect(triesAfter(() => setNetworkType('cellular'))).toBe(1);
  // The next pause is short again.
  expect(triesWithin(8)).toBeGreaterThan(0);
  rerender(false);
  expect(triesWithin(600) + triesAfter(() => setNetworkType('wifi'))).toBe(0);
});

it('createRepeat asks less and less for what may be gone for good, and at once after a fresh start', () => {
  vi.useFakeTimers();
  const triesWithin = (minutes: number, retry: () => void) => {
    vi.mocked(retry).mockClear();
    vi.advanceTimersByTime(minutes * 60_000);
    return vi.mocked(retry).mock.calls.length;
  };
  const [picture, video] = [vi.fn(), vi.fn()];
  createRepeat({ canWait: true })(picture);
  createRepeat()(video);
  expect(triesWithin(5, picture)).toBeGreaterThan(4);
  vi.advanceTimersByTime(20 * 60_000);
  expect(triesWithin(60, picture)).toBeLessThan(13);
  expect(triesWithin(10, video)).toBeGreaterThan(9);
  setNetworkType('wifi');
  setNetworkType('cellular');
  expect(triesWithin(1, picture)).toBeGreaterThan(2);
});

it('createRepeat tries at once after a tunnel, in which Android keeps the type of the network', () => {
  vi.useFakeTimers();
  const port = createManualNetwork();
  network.install(port);
  startNetworkTypeSync();
  const retry = vi.fn();
  port.report('cellular', true);
  createRepeat()(retry);
  const seen = [false, true, true].map((isInternetReachable) => {
    port.report('cellular', isInternetReachable);
    return [retry.mock.calls.length, hasJustReturned()];
  });
  expect(seen).toEqual([
    [0, false],
    [1, true],
    [1, true],
  ]);
});
