/*
 * Runs the hook on fake timers from time 0 and records the clock time of each call. A suspension
 * is played by setting the clock forward while the app is in the background, which by itself fires
 * no timer.
 */
import { renderHook } from '@testing-library/react';
import { beforeEach, expect, it, vi } from 'vitest';
import { createManualLifecycle, lifecycle } from '../ports';
import { useDeadline } from './deadline';

beforeEach(() => void vi.useFakeTimers({ now: 0 }));

function setup(atMs: number | null) {
  const app = createManualLifecycle();
  lifecycle.install(app);
  const firedAt: number[] = [];
  const hook = renderHook((at) => useDeadline(at, () => firedAt.push(Date.now())), { initialProps: atMs });
  const suspendUntil = (now: number) => {
    app.moveTo('background');
    vi.setSystemTime(now);
    app.moveTo('active');
  };
  return { ...hook, firedAt, suspendUntil };
}

it('useDeadline fires once, at the latest deadline', () => {
  const { rerender, firedAt, suspendUntil } = setup(null);
  expect(vi.getTimerCount()).toBe(0);
  rerender(1000);
  // Replaces the timer for 1000, so nothing fires then. The later return at 9000 finds the
  // deadline already spent.
  rerender(3000);
  vi.runAllTimers();
  suspendUntil(9000);
  vi.runAllTimers();
  expect(firedAt).toEqual([3000]);
});

// At 30000 the deadline is overdue, so it fires on the return. At 4000 it still has 6000 to wait.
it.each([
  [30_000, 30_000],
  [4000, 10_000],
])('useDeadline: after a suspension until %i, a deadline of 10000 fires at %i', (resumedAt, expected) => {
  const { firedAt, suspendUntil } = setup(10_000);
  suspendUntil(resumedAt);
  vi.runAllTimers();
  expect(firedAt).toEqual([expected]);
});

// A timer's delay must fit in a signed 32-bit integer, so a single one can't span 2 ** 32
// milliseconds.
it('useDeadline waits for a deadline beyond the range of a timer', () => {
  const { firedAt } = setup(2 ** 32);
  vi.runAllTimers();
  expect(firedAt).toEqual([2 ** 32]);
});

it('useDeadline never fires after unmount', () => {
  const { unmount, firedAt, suspendUntil } = setup(1000);
  unmount();
  suspendUntil(5000);
  vi.runAllTimers();
  expect(firedAt).toEqual([]);
});
