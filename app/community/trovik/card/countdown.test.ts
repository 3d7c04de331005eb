import { act, renderHook } from '@testing-library/react';
import { beforeEach, expect, it, vi } from 'vitest';
import { useTrovikCountdown, useTrovikSpokenCountdown } from './countdown';

const inSeconds = (seconds: number) => new Date(Date.now() + seconds * 1000).toISOString();

beforeEach(() => void vi.useFakeTimers());

it('useTrovikSpokenCountdown: changes only where the minutes do', () => {
  const expiresAt = inSeconds(95);
  const { result } = renderHook(() => useTrovikSpokenCountdown(expiresAt));
  const seen = [result.current];
  while (vi.getTimerCount() > 0) {
    act(() => vi.advanceTimersToNextTimer());
    seen.push(result.current);
  }
  expect(seen).toEqual([95, 89, 29, 0]);
});

it('useTrovikCountdown: keeps its number while frozen, and has none for a bad date', () => {
  const { result, rerender } = renderHook(({ expiresAt, frozen }) => useTrovikCountdown(expiresAt, frozen), {
    initialProps: { expiresAt: 'soon', frozen: false },
  });
  expect(result.current).toBeUndefined();
  rerender({ expiresAt: inSeconds(65), frozen: false });
  act(() => vi.advanceTimersByTime(2500));
  rerender({ expiresAt: inSeconds(10), frozen: true });
  expect([result.current, vi.getTimerCount()]).toEqual([63, 0]);
});
