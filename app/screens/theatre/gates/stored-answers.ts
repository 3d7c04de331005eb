import { useCallback, useEffect, useState } from 'react';
import { clock } from '#app/platform';
import {
  getStorageValue,
  isStorageHydrated,
  type StorageKey,
  setStorageValue,
  useStorage,
} from '#app/storage';

export const isRecordOf = (value: unknown, accepts: (entry: unknown) => boolean): boolean =>
  typeof value === 'object' && value !== null && Object.values(value).every(accepts);

const PATIENCE_MS = 3_000;

/** The viewer's stored answers. If storage doesn't respond in time, ask again rather than block the video. */
export function useStoredAnswers<T>(key: StorageKey<T>) {
  const { value, isHydrated } = useStorage(key);
  const [isLate, setLate] = useState(false);
  useEffect(() => {
    if (isHydrated) return;
    const timer = clock().setTimeout(() => setLate(true), PATIENCE_MS);
    return () => clock().clearTimeout(timer);
  }, [isHydrated]);
  const change = useCallback(
    (answer: (before: T) => T) =>
      // Storage that couldn't be read may still hold answers to keep.
      setStorageValue(key, answer(getStorageValue(key)), { persist: isStorageHydrated(key) }),
    [key],
  );
  return { value, isPending: !isHydrated && !isLate, change };
}
