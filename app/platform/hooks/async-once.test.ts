/*
 * Resolves the two loads by hand and in reverse order, to show that a late response for an old key
 * changes nothing.
 */
import { act, renderHook } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { useAsyncOnce } from '..';

it('useAsyncOnce loads once per key, and ignores results for an earlier key', async () => {
  const finish: Record<string, (value: string) => void> = {};
  const load = vi.fn((key: string) => new Promise<string>((resolve) => (finish[key] = resolve)));
  const { result, rerender } = renderHook(({ key }) => useAsyncOnce(() => load(key), 'initial', key), {
    initialProps: { key: 'a' },
  });
  rerender({ key: 'a' });
  rerender({ key: 'b' });
  await act(async () => finish.b?.('B'));
  // The key change has already run the cleanup for 'a', so this result is dropped and 'B' stays.
  await act(async () => finish.a?.('A'));
  expect([load.mock.calls.length, result.current]).toEqual([2, 'B']);
});
