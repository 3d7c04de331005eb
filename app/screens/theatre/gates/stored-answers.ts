import { useCallback, useEffect } from 'react';
import { clock, useKeyedState } from '#app/platform';
import {
  getStorageValue,
  isStorageHydrated,
  type StorageKey,
  setStorageValue,
  useStorage,
} from '#app/storage';

export const isRecordOf = (value: unknown, accepts: (entry: unknown) => boolean): boolean =>
  typeof value === 'object' && value !== null && Object.values(value).every(accepts);

/** Turns true once the wait has lasted that long, and stays so until the key changes. */
export function useIsLate(key: unknown, isWaiting: boolean, ms: number): boolean {
  const [isLate, setLate] = useKeyedState(key, false);
  // biome-ignore lint/correctness/useExhaustiveDependencies: a new key restarts the wait
  useEffect(() => {
    if (!isWaiting || isLate) return;
    const timer = clock().setTimeout(() => setLate(true), ms);
    return () => clock().clearTimeout(timer);
  }, [key, isWaiting, isLate, ms, setLate]);
  return isLate;
}

const PATIENCE_MS = 3_000;

/** The viewer's stored answers. If storage doesn't respond in time, ask again rather than block the video. */
export function useStoredAnswers<T>(key: StorageKey<T>) {
  const { value, isHydrated } = useStorage(key);
  const isLate = useIsLate(key, !isHydrated, PATIENCE_MS);
  const change = useCallback(
    (answer: (before: T) => T) =>
      // Storage that couldn't be read may still hold answers to keep.
      setStorageValue(key, answer(getStorageValue(key)), { persist: isStorageHydrated(key) }),
    [key],
  );
  return { value, isPending: !isHydrated && !isLate, change };
}
