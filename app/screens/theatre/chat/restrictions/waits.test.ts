import { act, renderHook } from '@testing-library/react';
import { beforeEach, expect, it, vi } from 'vitest';
import { useTimeoutCountdown } from '#app/components';
import {
  computeFollowSecondsRemaining,
  useFollowAgeGateSeconds,
  useFollowSecondsRemaining,
} from './follow-age';

const NOW = 1_767_000_000_000;
const MINUTE = 60_000;
beforeEach(() => void vi.useFakeTimers({ now: NOW }));

const pass = (ms: number) => act(() => vi.advanceTimersByTime(ms));

it('useFollowAgeGateSeconds lets a follower write a moment after they have followed for long enough', () => {
  const { result, rerender } = renderHook(({ followedAt }) => useFollowAgeGateSeconds(followedAt, 10), {
    initialProps: { followedAt: (NOW - 9 * MINUTE) as number | null },
  });
  expect(result.current).toBe(60);
  pass(MINUTE);
  expect(result.current).toBe(60);
  pass(100);
  expect([result.current, vi.getTimerCount()]).toEqual([0, 0]);
  rerender({ followedAt: null });
  expect(result.current).toBe(null);
  // A follow newer than the last render's clock must not lengthen the wait.
  expect(computeFollowSecondsRemaining(NOW + 5000, 10, NOW)).toBe(600);
});

it('useFollowAgeGateSeconds counts a follow up to the moment at which the mode begins', () => {
  const { result, rerender } = renderHook(({ minutes }) => useFollowAgeGateSeconds(NOW + MINUTE, minutes), {
    initialProps: { minutes: null as number | null },
  });
  pass(30 * MINUTE);
  rerender({ minutes: 10 });
  expect(result.current).toBe(0);
});

it('useFollowSecondsRemaining counts down the wait after a follow, and returns no time without one', () => {
  const { result, rerender } = renderHook(({ followedAt }) => useFollowSecondsRemaining(followedAt, 1), {
    initialProps: { followedAt: (NOW - 58_000) as number | null },
  });
  expect(result.current).toEqual({ secondsRemaining: 2, elapsed: false });
  pass(2000);
  expect(result.current).toEqual({ secondsRemaining: 0, elapsed: true });
  rerender({ followedAt: null });
  expect(result.current).toEqual({ secondsRemaining: null, elapsed: false });
});

it('useTimeoutCountdown counts a long timeout by the minute, and its end by the second', () => {
  const { result, rerender } = renderHook(
    ({ endsAt }) => useTimeoutCountdown(endsAt, { coarseAboveSeconds: 300 }),
    { initialProps: { endsAt: (NOW + 6 * MINUTE) as number | null } },
  );
  pass(59_000);
  expect(result.current.secondsRemaining).toBe(360);
  pass(1000);
  expect(result.current.secondsRemaining).toBe(300);
  pass(1000);
  expect(result.current).toEqual({ secondsRemaining: 299, elapsed: false });
  pass(299_000);
  expect(result.current).toEqual({ secondsRemaining: 0, elapsed: true });
  expect(vi.getTimerCount()).toBe(0);
  rerender({ endsAt: null });
  expect(result.current.elapsed).toBe(false);
});
