import { act, renderHook } from '@testing-library/react';
import { beforeEach, expect, it, vi } from 'vitest';
import { createManualLifecycle, lifecycle, useStaleRefresh } from '..';

beforeEach(() => void vi.useFakeTimers());

function showPage(maxAgeAfterCoverMs?: number, initiallyShown = true) {
  const phone = createManualLifecycle();
  lifecycle.install(phone);
  const refresh = vi.fn();
  const { rerender } = renderHook(
    (isShown) => useStaleRefresh({ isShown, maxAgeAfterCoverMs, refresh: () => refresh() }),
    { initialProps: initiallyShown },
  );
  const steps = {
    cover: () => rerender(false),
    uncover: () => rerender(true),
    leave: () => act(() => phone.moveTo('background')),
    return: () => act(() => phone.moveTo('active')),
  };
  return (name: keyof typeof steps | number) => {
    if (typeof name === 'number') vi.advanceTimersByTime(name * 60_000);
    else steps[name]();
    return refresh.mock.calls.length;
  };
}

it.each<{ what: string; steps: Parameters<ReturnType<typeof showPage>>[0][]; times: number }>([
  { what: 'a short time away', steps: ['leave', 4, 'return'], times: 0 },
  { what: 'a long time away, once', steps: ['leave', 6, 'return', 'leave', 1, 'return'], times: 1 },
  { what: 'a return under another screen', steps: ['cover', 'leave', 6, 'return'], times: 0 },
  { what: 'the end of that cover', steps: ['cover', 'leave', 6, 'return', 'uncover'], times: 1 },
  { what: 'half an hour under another screen', steps: ['cover', 30, 'uncover'], times: 0 },
  { what: 'two hours under another screen', steps: ['cover', 120, 'uncover'], times: 1 },
])('useStaleRefresh, after $what, has refreshed $times times', ({ steps, times }) => {
  const step = showPage();
  expect(steps.map(step).at(-1)).toBe(times);
});

it('useStaleRefresh refreshes a page that loaded hours before it first shows', () => {
  const step = showPage(0, false);
  expect([step(120), step('uncover')]).toEqual([0, 1]);
});

it('useStaleRefresh can refresh a page whenever it shows again, but not when it first shows', () => {
  const step = showPage(0);
  expect([step('uncover'), step('cover'), step('uncover')]).toEqual([0, 0, 1]);
});
