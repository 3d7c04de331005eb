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
  // biome-ignore lint/correctness/useExhaustiveDependencies: another key waits anew.
  useEffect(() => {
    if (!isWaiting || isLate) return;
    const timer = clock().setTimeout(() => setLate(true), ms);
    return () => clock().clearTimeout(timer);
  }, [key, isWaiting, isLate, ms, setLate]);
  return isLate;
}

const PATIENCE_MS = 3_000;

/** What the viewer answered before. Storage that stays silent must not hold the video back for ever: we ask again. */
export function useStoredAnswers<T>(key: StorageKey<T>) {
  const { value, isHydrated } = useStorage(key);
  const isLate = useIsLate(key, !isHydrated, PATIENCE_MS);
  const change = useCallback(
    (answer: (before: T) => T) =>
      // Where nothing could be read, there may still be answers to keep.
      setStorageValue(key, answer(getStorageValue(key)), { persist: isStorageHydrated(key) }),
    [key],
  );
  return { value, isPending: !isHydrated && !isLate, change };
}
