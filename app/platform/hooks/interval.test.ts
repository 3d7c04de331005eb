/*
 * Checks the repeating hooks against a clock that the test controls. The first two tests start at
 * 0, so each expected time is the sum of the advances before it; the last one makes the clock move
 * by itself.
 */
import { act, renderHook } from '@testing-library/react';
import { beforeEach, expect, it, vi } from 'vitest';
import { createManualLifecycle, lifecycle } from '../ports';
import { noop } from '../util';
import { useInterval, useNow, useTicks } from './interval';

beforeEach(() => void vi.useFakeTimers({ now: 0 }));

it('useInterval calls the latest callback without restarting, and stops on null', () => {
  const ticks: string[] = [];
  const { rerender } = renderHook(
    ({ ms, name }) => useInterval(ms, () => ticks.push(`${name} at ${Date.now()}`)),
    { initialProps: { ms: 1000 as number | null, name: 'first' } },
  );
  vi.advanceTimersByTime(1500);
  // The second tick is half due here. A restart would put it off to 2500, and the 500 that follow
  // would show no tick.
  rerender({ ms: 1000, name: 'second' });
  vi.advanceTimersByTime(500);
  expect(ticks).toEqual(['first at 1000', 'second at 2000']);

  rerender({ ms: null, name: 'second' });
  expect(vi.getTimerCount()).toBe(0);
});

it('useNow reads the time every minute, never in the background, and at once on the return', () => {
  const app = createManualLifecycle();
  lifecycle.install(app);
  const { result } = renderHook(() => useNow(60_000));
  act(() => void vi.advanceTimersByTime(61_000));
  expect(result.current).toBe(60_000);
  app.moveTo('background');
  act(() => void vi.advanceTimersByTime(3_600_000));
  expect(result.current).toBe(60_000);
  act(() => app.moveTo('active'));
  // 61,000 plus the 3,600,000 in the background. The next tick then comes a full minute after this
  // one, at 3,721,000.
  expect(result.current).toBe(3_661_000);
  act(() => void vi.advanceTimersByTime(60_000));
  expect(result.current).toBe(3_721_000);
});

it('useTicks renders its caller once for each interval, also on a slow phone', () => {
  // There, the time moves on while a component renders.
  let now = 0;
  vi.spyOn(Date, 'now').mockImplementation(() => ++now);
  const intervals: number[] = [];
  const { rerender } = renderHook(() => {
    // Differs in each render, as every read of the time adds 1. If a new interval set state, that
    // render would bring another interval, and so on without end.
    const intervalMs = 1000 - Date.now();
    intervals.push(intervalMs);
    useTicks(intervalMs, noop);
  });
  rerender();
  expect(intervals).toHaveLength(2);
});
