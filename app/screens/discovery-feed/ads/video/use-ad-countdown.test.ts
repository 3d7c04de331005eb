/*
 * Runs the countdown on fake timers through a pause and past its total, and compares the reported
 * seconds.
 */
import { renderHook } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { useAdCountdown } from './use-ad-countdown';

it('useAdCountdown restarts after a pause, and stops at the total', () => {
  vi.useFakeTimers();
  const onTick = vi.fn();
  const { rerender } = renderHook((running) => useAdCountdown(3, running, onTick), { initialProps: true });
  vi.advanceTimersByTime(1000);
  rerender(false);
  vi.advanceTimersByTime(5000);
  rerender(true);
  vi.advanceTimersByTime(9000);
  // The first 1 comes before the pause. Resuming counts from 1 again, and the 9 s that follow
  // yield no tick after 3.
  expect(onTick.mock.calls.flat()).toEqual([1, 1, 2, 3]);
});
