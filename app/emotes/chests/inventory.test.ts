import { act, renderHook } from '@testing-library/react';
import { beforeEach, expect, it, vi } from 'vitest';
import { NO_CHESTS } from './counts';
import {
  CHEST_OPEN_HOLD_MS,
  CHEST_RECONCILE_MAX_RETRIES,
  CHEST_RECONCILE_RETRY_MS,
  useChestInventory,
} from './inventory';

beforeEach(() => vi.useFakeTimers());

const paid = (unopenedCount: number) => [{ chestType: 'PAID', unopenedCount }];
const ONE = { counts: { ...NO_CHESTS, paidCount: 1 } };
const GRANT = { type: 'chest-granted', chestType: 'PAID', chestsGranted: 1 } as const;

function mount(count: number) {
  const requests: { resolve(entries: ReturnType<typeof paid>): void; reject(): void }[] = [];
  const refetch = () =>
    new Promise<ReturnType<typeof paid>>((resolve, reject) => requests.push({ resolve, reject }));
  const { result, rerender } = renderHook((inventory) => useChestInventory({ inventory, refetch }), {
    initialProps: paid(count),
  });
  const settle = () => act(() => vi.advanceTimersByTimeAsync(200));
  /** As with the cache, the response is rendered before the promise resolves. */
  async function respond(fresh: number) {
    await settle();
    rerender(paid(fresh));
    await act(async () => requests.at(-1)?.resolve(paid(fresh)));
  }
  async function spendOne() {
    await act(() => result.current.trackOpen(ONE, Promise.resolve()));
    act(() => result.current.commitOpen());
  }
  return { result, requests, respond, spendOne, shown: () => result.current.counts.paidCount };
}

it('useChestInventory shows a burst of grants at once, and confirms it once the service answers', async () => {
  const { result, requests, respond, shown } = mount(0);
  act(() => {
    for (let grant = 0; grant < 20; grant++) result.current.applyGrant(GRANT);
  });
  await act(() => vi.advanceTimersByTimeAsync(200));
  await act(async () => requests[0]?.reject());
  expect(shown()).toBe(20);
  await act(() => vi.advanceTimersByTimeAsync(5000));
  await respond(20);
  expect([shown(), requests.length]).toEqual([20, 2]);
});

it('useChestInventory keeps a spend until the server shows it', async () => {
  const { requests, respond, spendOne, shown } = mount(4);
  await spendOne();
  await respond(4);
  expect(shown()).toBe(3);
  act(() => vi.advanceTimersByTime(CHEST_RECONCILE_RETRY_MS));
  await respond(3);
  act(() => vi.runAllTimers());
  expect([shown(), requests.length]).toEqual([3, 2]);
});

it('useChestInventory drops a spend that the server never shows', async () => {
  const { respond, spendOne, shown } = mount(4);
  await spendOne();
  for (let retry = 0; retry < CHEST_RECONCILE_MAX_RETRIES; retry++) {
    await respond(4);
    expect(shown()).toBe(3);
    act(() => vi.advanceTimersByTime(CHEST_RECONCILE_RETRY_MS));
  }
  await respond(4);
  expect(shown()).toBe(4);
});

it('useChestInventory ends an open on its failure or after its hold, and spends nothing', async () => {
  const { result, shown } = mount(4);
  await act(() =>
    expect(result.current.trackOpen(ONE, Promise.reject(new Error('no')))).rejects.toThrow('no'),
  );
  expect(result.current.openInProgress).toBe(false);
  await act(() => result.current.trackOpen(ONE, Promise.resolve()));
  expect(result.current.openInProgress).toBe(true);
  act(() => vi.advanceTimersByTime(CHEST_OPEN_HOLD_MS));
  expect([result.current.openInProgress, shown()]).toEqual([false, 4]);
});
