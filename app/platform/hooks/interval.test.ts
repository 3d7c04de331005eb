import { renderHook } from '@testing-library/react';
import { beforeEach, expect, it, vi } from 'vitest';
import { useInterval } from './interval';

beforeEach(() => void vi.useFakeTimers({ now: 0 }));

it('useInterval calls the latest callback without restarting, and stops on null', () => {
  const ticks: string[] = [];
  const { rerender } = renderHook(
    ({ ms, name }) => useInterval(ms, () => ticks.push(`${name} at ${Date.now()}`)),
    { initialProps: { ms: 1000 as number | null, name: 'first' } },
  );
  vi.advanceTimersByTime(1500);
  rerender({ ms: 1000, name: 'second' });
  vi.advanceTimersByTime(500);
  expect(ticks).toEqual(['first at 1000', 'second at 2000']);

  rerender({ ms: null, name: 'second' });
  expect(vi.getTimerCount()).toBe(0);
});
