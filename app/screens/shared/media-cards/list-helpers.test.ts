/*
 * Drives the load-more hook through rerenders and counts the requests it starts. Promises that the
 * test resolves by hand keep a request running for as long as a case needs.
 */
import { act, renderHook } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { useSingleFlightLoadMore } from './list-helpers';

it('useSingleFlightLoadMore waits for a page of the same list, but not for one of another order', async () => {
  const answers: (() => void)[] = [];
  const loadMore = vi.fn(() => new Promise<void>((resolve) => answers.push(resolve)));
  const { result, rerender } = renderHook((order) => useSingleFlightLoadMore(loadMore, undefined, order), {
    initialProps: 'viewers',
  });
  const press = () => {
    result.current();
    return loadMore.mock.calls.length;
  };
  // The second press finds the first request still running and is dropped.
  expect([press(), press()]).toEqual([1, 1]);
  rerender('newest');
  expect([press(), press()]).toEqual([2, 2]);
  // This ends the "viewers" request only, so "newest" is still blocked.
  await act(async () => answers[0]?.());
  expect(press()).toBe(2);
  await act(async () => answers[1]?.());
  expect(press()).toBe(3);
});

it.each([
  ['of a list that was being refreshed', undefined, 1],
  ['of a list that had no more', null, 0],
])(
  'useSingleFlightLoadMore: the end %s is reached, and later there is a next page',
  async (_, missing, loads) => {
    const loadMore = vi.fn(async () => {});
    const { result, rerender } = renderHook(
      (isMissing) => useSingleFlightLoadMore(isMissing ? missing : loadMore),
      { initialProps: true },
    );
    // Pressed while there is no function to call: undefined postpones the press, null discards it.
    // The later rerenders show that a postponed press runs only once.
    result.current();
    for (const isMissing of [false, true, false]) await act(async () => rerender(isMissing));
    expect(loadMore).toHaveBeenCalledTimes(loads);
  },
);
