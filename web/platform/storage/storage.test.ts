/*
 * Tests the storage hooks against the test DOM's local storage: instances in step, parsing, stored
 * defaults, storage that throws, and expiry.
 */
import { act, renderHook } from '@testing-library/react';
import { afterEach, expect, test, vi } from 'vitest';
import { pageStorage } from '../core';
import { useLocalStorage, useStorageState } from '.';

afterEach(() => {
  localStorage.clear();
  vi.restoreAllMocks();
});

test('useStorageState: instances of one key stay in step, and follow other documents', () => {
  const first = renderHook(() => useLocalStorage('k', 0)).result;
  const second = renderHook(() => useStorageState('k', { defaultValue: 0 })).result;
  // Without `storeDefault`, reading a default leaves the storage empty.
  expect(localStorage).toHaveLength(0);
  act(() => first.current[1]((count) => count + 1));
  expect(second.current[0]).toBe(1);
  localStorage.setItem('k', '7');
  // A document gets no storage event for its own write, so the test sends the one that another
  // document's write would cause.
  act(() => void dispatchEvent(new StorageEvent('storage', { key: 'k', storageArea: localStorage })));
  expect([first.current[0], second.current[0]]).toEqual([7, 7]);
  act(() => second.current[2]());
  expect(first.current[0]).toBe(0);
});

test.each([
  ['{broken', 'default'],
  ['undefined', undefined],
  ['{"a":1}', { a: 1 }],
])('useStorageState reads the stored text %s as %j, and keeps its identity', (text, expected) => {
  localStorage.setItem('k', text);
  const { result, rerender } = renderHook(() => useStorageState('k', { defaultValue: 'default' }));
  const before = result.current;
  rerender();
  // A snapshot parsed anew on each read would be a new object each time, and React would see
  // endless changes.
  expect(result.current).toBe(before);
  expect(before[0]).toEqual(expected);
});

test('storeDefault writes the default; storage that throws behaves as empty', () => {
  renderHook(() => useStorageState('k', { defaultValue: [1], storeDefault: true }));
  expect(localStorage.getItem('k')).toBe('[1]');
  const fail = () => {
    throw new Error('blocked');
  };
  // Made outside the callback, since a new storage object in each render would rebuild the hook's
  // entry.
  const storage = { getItem: fail, setItem: fail, removeItem: fail };
  const { result } = renderHook(() =>
    useStorageState('k', { defaultValue: [1], storage, storeDefault: true }),
  );
  act(() => result.current[1]([2]));
  // The write of [2] is lost without an error, so the next read gives the default.
  expect(result.current[0]).toEqual([1]);
});

test('useLocalStorage discards an expired entry', () => {
  pageStorage.set('k', 'old', { expireInMS: 0 });
  expect(renderHook(() => useLocalStorage('k', () => 'made')).result.current[0]).toBe('made');
  expect(localStorage).toHaveLength(0);
});
