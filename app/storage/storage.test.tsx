import { act, renderHook } from '@testing-library/react';
import type { ReactNode } from 'react';
import { beforeEach, expect, it, vi } from 'vitest';
import { isRecord, keyValueStore, PlatformProvider, setViewerIdentity } from '#app/platform';
import { createTestPlatform } from '#test/kit';
import {
  buildMockWatchStreakIndicators,
  changeStorageValue,
  createMemoryStorageAdapter,
  createStorageKey,
  createViewerStorageKey,
  getStorageSnapshot,
  getStorageValue,
  isStorageHydrated,
  parseHostFlagOverrides,
  removeStorageValue,
  type StorageAdapter,
  setStorageValue,
  subscribeStorage,
  useStorage,
  useViewerStorage,
  whenStorageHydrated,
  whenStorageSettled,
} from '.';

const volume = createStorageKey('volume', 5);

let store: StorageAdapter;
function install(stored: Record<string, string> = {}) {
  store = createMemoryStorageAdapter(stored);
  keyValueStore.install(store);
}
/** Flushes everything that awaits the store. */
const settle = () => new Promise((resolve) => setTimeout(resolve, 0));

beforeEach(() => install({ volume: '7' }));

it('getStorageValue reads the default, then the stored value, which a subscription fetches', async () => {
  const seen: number[] = [];
  const unsubscribe = subscribeStorage(volume, () => seen.push(getStorageValue(volume)));
  expect([getStorageValue(volume), isStorageHydrated(volume)]).toEqual([5, false]);
  await settle();
  expect(getStorageSnapshot(volume)).toEqual({ value: 7, isHydrated: true, isSettled: true });
  expect(getStorageSnapshot(volume)).toBe(getStorageSnapshot(volume));
  setStorageValue(volume, 8);
  unsubscribe();
  removeStorageValue(volume);
  await settle();
  expect(seen).toEqual([7, 8]);
  expect([getStorageValue(volume), await store.getItem('volume')]).toEqual([5, null]);
});

it('setStorageValue and removeStorageValue win over a stored text that is still being read', async () => {
  const other = createStorageKey('other', 'a');
  install({ volume: '7', other: '"stored"' });
  const read = whenStorageHydrated(volume);
  const readOther = whenStorageHydrated(other);
  setStorageValue(volume, 9);
  removeStorageValue(other);
  expect([await read, await readOther]).toEqual([9, 'a']);
  expect(await store.getItem('volume')).toBe('9');
});

it('setStorageValue writes in order, however long the store takes for each', async () => {
  const { setItem } = store;
  const finish: (() => void)[] = [];
  store.setItem = async (name, text) => {
    await new Promise<void>((resolve) => finish.push(resolve));
    await setItem(name, text);
  };
  for (const value of [1, 2, 3]) setStorageValue(volume, value);
  while (finish.length > 0) {
    finish.pop()?.();
    await settle();
  }
  expect(await store.getItem('volume')).toBe('3');
});

it('setStorageValue doesn’t store a value set with persist: false', async () => {
  setStorageValue(volume, 1, { persist: false });
  await settle();
  expect([getStorageValue(volume), await store.getItem('volume')]).toEqual([1, '7']);
});

it('isStorageHydrated stays false after a read that fails; the next read tries again', async () => {
  const { getItem } = store;
  store.getItem = () => Promise.reject(new Error('locked'));
  getStorageValue(volume);
  await settle();
  expect(isStorageHydrated(volume)).toBe(false);
  store.getItem = getItem;
  expect(await whenStorageHydrated(volume)).toBe(7);
});

it.each([
  ['fails each read', () => Promise.reject(new Error('damaged'))],
  ['never responds', () => new Promise<null>(() => {})],
])('whenStorageSettled gives the default when the store %s', async (_, getItem) => {
  vi.useFakeTimers();
  store.getItem = getItem;
  const read = whenStorageSettled(volume);
  await vi.advanceTimersByTimeAsync(3000);
  expect(await read).toBe(5);
  expect(getStorageSnapshot(volume)).toEqual({ value: 5, isHydrated: false, isSettled: true });
});

it('changeStorageValue overwrites nothing that couldn’t be read, and joins it once it can', async () => {
  vi.useFakeTimers();
  const seen = createStorageKey<Record<string, boolean>>('seen', {});
  install({ seen: '{"a":true}' });
  const { getItem } = store;
  store.getItem = () => Promise.reject(new Error('locked'));
  changeStorageValue(seen, (before) => ({ ...before, b: true }));
  await vi.advanceTimersByTimeAsync(3000);
  expect([getStorageValue(seen), await getItem('seen')]).toEqual([{ b: true }, '{"a":true}']);

  store.getItem = getItem;
  await vi.advanceTimersByTimeAsync(3000);
  changeStorageValue(seen, (before) => ({ ...before, c: true }));
  await vi.advanceTimersByTimeAsync(0);
  expect(getStorageValue(seen)).toEqual({ a: true, b: true, c: true });
  expect(await getItem('seen')).toBe('{"a":true,"b":true,"c":true}');
});

it('a stored record has the defaults of the fields that it lacks', async () => {
  const filters = createStorageKey('filters', { held: true, blocked: true });
  install({ filters: '{"held":false}' });
  expect(await whenStorageHydrated(filters)).toEqual({ held: false, blocked: true });
});

it.each([
  ['not JSON', '{'],
  ['another kind', '"7"'],
  ['null', 'null'],
])('whenStorageHydrated reads the default from a text that is %s', async (_, text) => {
  install({ volume: text });
  expect(await whenStorageHydrated(volume)).toBe(5);
});

it('useStorage returns stable functions and a stable object while nothing changes', async () => {
  const { result, rerender } = renderHook(() => useStorage(volume));
  const first = result.current;
  expect(first).toMatchObject({ value: 5, isHydrated: false });
  rerender();
  expect(result.current).toBe(first);
  await act(settle);
  expect(result.current).toMatchObject({ value: 7, isHydrated: true });
  act(() => result.current.setValue(8));
  expect(result.current.value).toBe(8);
  expect(result.current.setValue).toBe(first.setValue);
  act(() => result.current.remove());
  expect(result.current.value).toBe(5);
});

it.each([
  ['  ', {}],
  ['[true]', {}],
  ['7', {}],
  ['{', {}],
  [
    '{"":true,"a":null,"b":{},"c":1e999,"d":0.5,"constructor":"x","__proto__":false}',
    { d: 0.5, constructor: 'x', ['__proto__']: false },
  ],
])('parseHostFlagOverrides takes the flags of the host from %s', (text, expected) => {
  expect(Object.entries(parseHostFlagOverrides(text))).toEqual(Object.entries(expected));
});

it('buildMockWatchStreakIndicators makes up watch streaks that repeat after seven', () => {
  const counts = [...buildMockWatchStreakIndicators([...'abcdefgh']).values()].map(({ count }) => count);
  expect(counts).toEqual([3, 1, 12, 7, 150, 2, 1250, 3]);
});

it('useViewerStorage: each viewer has their own value, and an older version’s goes to the first who is named', async () => {
  const dismissed = createViewerStorageKey<Record<string, boolean>>('dismissed', {}, isRecord);
  install({ dismissed: '{"orla":true}' });
  const open = async (userId: string | undefined, isLoggedIn = true) => {
    const { platform } = createTestPlatform({ session: { isLoggedIn, userId } });
    const wrapper = ({ children }: { children: ReactNode }) => (
      <PlatformProvider services={platform}>{children}</PlatformProvider>
    );
    const { result } = renderHook(() => useViewerStorage(dismissed), { wrapper });
    await act(settle);
    return result.current;
  };
  expect(await open(undefined)).toMatchObject({ value: {}, isHydrated: false, isSettled: false });
  (await open(undefined)).changeValue((before) => ({ ...before, mira: true }));
  expect((await open(undefined)).value).toEqual({ mira: true });
  await act(async () => setViewerIdentity({ userId: 'ada' }));
  const ada = await open('ada');
  expect(ada).toMatchObject({ value: { orla: true, mira: true }, isSettled: true });
  act(() => ada.changeValue((before) => ({ ...before, pax: true })));
  expect([await open('ben'), await open(undefined, false)]).toMatchObject([{ value: {} }, { value: {} }]);
  await act(async () => setViewerIdentity({}));
  expect((await open(undefined)).value).toEqual({});
  expect(await store.getItem('dismissed')).toBeNull();
  expect(await store.getItem('dismissed/ada')).toBe('{"orla":true,"mira":true,"pax":true}');
});

it('createViewerStorageKey leaves an older version’s value where it is while the phone is full', async () => {
  const dismissed = createViewerStorageKey('dismissed', false);
  install({ dismissed: 'true' });
  vi.spyOn(store, 'setItem').mockRejectedValue(new Error('No space left'));
  expect(await whenStorageSettled(dismissed.of('ada'))).toBe(true);
  await settle();
  expect(await store.getItem('dismissed')).toBe('true');
});

it('createViewerStorageKey: guests see an older version’s value, and leave it to the first who is named', async () => {
  const left = createViewerStorageKey<Record<string, number>>('left', {}, isRecord);
  install({ left: '{"92001":600}' });
  // The key store is slow to tell that somebody is signed in.
  expect(await whenStorageSettled(left.of(null))).toEqual({ 92001: 600 });
  await settle();
  expect(await whenStorageSettled(left.of('ada'))).toEqual({ 92001: 600 });
  await settle();
  expect(await Promise.all(['left', 'left/', 'left/ada'].map(store.getItem))).toEqual([
    null,
    null,
    '{"92001":600}',
  ]);
});
