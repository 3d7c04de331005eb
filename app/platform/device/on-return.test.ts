import { act, renderHook } from '@testing-library/react';
import { beforeEach, expect, it, vi } from 'vitest';
import { clock, createManualLifecycle, lifecycle, useStaleRefresh } from '..';

beforeEach(() => void vi.useFakeTimers());

function showPage(
  maxAgeAfterCoverMs?: number,
  initiallyShown = true,
  keepsPlace: { hasFurtherPages?: boolean; startsOver?: boolean } = {},
) {
  const phone = createManualLifecycle();
  lifecycle.install(phone);
  let isOffline = false;
  let readAt = clock().now();
  const read = () => {
    readAt = clock().now();
  };
  const refresh = vi.fn(async () => {
    if (isOffline) throw new Error('offline');
    read();
    return {};
  });
  const { rerender } = renderHook(
    (isShown) =>
      useStaleRefresh({ ...keepsPlace, isShown, maxAgeAfterCoverMs, readAt: () => readAt, refresh }),
    { initialProps: initiallyShown },
  );
  const steps = {
    cover: () => rerender(false),
    uncover: () => rerender(true),
    leave: () => act(() => phone.moveTo('background')),
    return: () => act(() => phone.moveTo('active')),
    pull: read,
    'set the clock back'() {
      vi.setSystemTime(clock().now() - 60 * 60_000);
    },
    'lose the network'() {
      isOffline = true;
    },
    'find the network'() {
      isOffline = false;
    },
  };
  return async (name: keyof typeof steps | number) => {
    if (typeof name === 'number') await act(() => vi.advanceTimersByTimeAsync(name * 60_000));
    else steps[name]();
    await act(() => vi.advanceTimersByTimeAsync(500));
    return refresh.mock.calls.length;
  };
}

type Step = Parameters<ReturnType<typeof showPage>>[0];

it.each<{ what: string; steps: Step[]; times: number }>([
  { what: 'a short time away', steps: ['leave', 4, 'return'], times: 0 },
  { what: 'a long time away, once', steps: ['leave', 6, 'return', 'leave', 1, 'return'], times: 1 },
  { what: 'a return after a pull', steps: [6, 'pull', 'leave', 1, 'return'], times: 0 },
  {
    what: 'a return without a network',
    steps: ['leave', 'lose the network', 6, 'return', 'find the network', 1, 10],
    times: 2,
  },
  {
    what: 'a failure that a cover interrupts',
    steps: ['leave', 'lose the network', 6, 'return', 'cover', 'find the network', 1, 'uncover'],
    times: 2,
  },
  {
    what: 'the clock was set back',
    steps: ['leave', 6, 'set the clock back', 'return', 'leave', 1, 'return'],
    times: 1,
  },
  { what: 'a return under another screen', steps: ['cover', 'leave', 6, 'return'], times: 0 },
  { what: 'the end of that cover', steps: ['cover', 'leave', 6, 'return', 'uncover'], times: 1 },
  { what: 'half an hour under another screen', steps: ['cover', 30, 'uncover'], times: 0 },
  { what: 'two hours under another screen', steps: ['cover', 120, 'uncover'], times: 1 },
])('useStaleRefresh, after $what, has refreshed $times times', async ({ steps, times }) => {
  const step = showPage();
  let refreshes = 0;
  for (const name of steps) refreshes = await step(name);
  expect(refreshes).toBe(times);
});

it('useStaleRefresh leaves the viewer their place in a long list for an hour', async () => {
  const step = showPage(undefined, true, { hasFurtherPages: true });
  await step('leave');
  await step(30);
  expect(await step('return')).toBe(0);
  await step('leave');
  await step(30);
  expect(await step('return')).toBe(1);
});

it.each<[string, Step[], number]>([
  ['a moment away', [30, 'leave', 1, 'return'], 0],
  ['a moment away under another screen', ['cover', 30, 'leave', 1, 'return', 'uncover'], 0],
  ['a moment away from an old page', [60, 'leave', 1, 'return'], 1],
  ['a long time away', ['leave', 6, 'return'], 1],
])('useStaleRefresh, with a refresh that starts over, after %s', async (_, steps, times) => {
  const step = showPage(undefined, true, { startsOver: true });
  let refreshes = 0;
  for (const name of steps) refreshes = await step(name);
  expect(refreshes).toBe(times);
});

it('useStaleRefresh refreshes a page that loaded hours before it first shows', async () => {
  const step = showPage(0, false);
  expect([await step(120), await step('uncover')]).toEqual([0, 1]);
});

it('useStaleRefresh applies a page’s own limit also when it first shows', async () => {
  const step = showPage(5 * 60_000, false);
  expect([await step(6), await step('uncover')]).toEqual([0, 1]);
});

it('useStaleRefresh can refresh a page whenever it shows again, but not when it first shows', async () => {
  const step = showPage(0);
  expect([await step('uncover'), await step('cover'), await step('uncover')]).toEqual([0, 0, 1]);
});
