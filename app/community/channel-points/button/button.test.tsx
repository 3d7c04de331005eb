import { act, renderHook } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import type { PointsAnimation } from '../model';
import { useActivePointsAnimation } from './earn-animations';

it('useActivePointsAnimation gives each new gain its own 1.5 s, and never plays a missed one', () => {
  vi.useFakeTimers();
  const gain = (key: number): PointsAnimation => ({ key, type: 'add-points', text: '+10' });
  const { result, rerender } = renderHook(
    ({ key, suppress }) => useActivePointsAnimation(gain(key), suppress),
    {
      initialProps: { key: 1, suppress: false },
    },
  );
  const pass = (ms: number) => act(() => void vi.advanceTimersByTime(ms));
  expect(result.current).toBeNull();
  rerender({ key: 2, suppress: false });
  pass(500);
  rerender({ key: 3, suppress: false });
  pass(1499);
  expect(result.current?.key).toBe(3);
  pass(1);
  expect(result.current).toBeNull();
  rerender({ key: 4, suppress: true });
  rerender({ key: 4, suppress: false });
  expect(result.current).toBeNull();
});
