import { useCallback, useMemo, useSyncExternalStore } from 'react';
import { useViewerId } from '#app/platform';
import {
  changeStorageValue,
  getStorageSnapshot,
  removeStorageValue,
  type StorageSnapshot,
  setStorageValue,
  subscribeStorage,
} from './engine';
import type { StorageKey, ViewerStorageKey } from './storage-key';

export interface StoredValue<T> extends StorageSnapshot<T> {
  setValue(value: T): void;
  /** Changes a part of the value: see `changeStorageValue`. */
  changeValue(change: (before: T) => T): void;
  /** Resets the setting to its default. */
  remove(): void;
}

export function useStorage<T>(key: StorageKey<T>): StoredValue<T> {
  const subscribe = useCallback((listener: () => void) => subscribeStorage(key, listener), [key]);
  const getSnapshot = () => getStorageSnapshot(key);
  const snapshot = useSyncExternalStore(subscribe, getSnapshot, getSnapshot);
  const setValue = useCallback((value: T) => setStorageValue(key, value), [key]);
  const changeValue = useCallback((change: (before: T) => T) => changeStorageValue(key, change), [key]);
  const remove = useCallback(() => removeStorageValue(key), [key]);
  return useMemo(
    () => ({ ...snapshot, setValue, changeValue, remove }),
    [snapshot, setValue, changeValue, remove],
  );
}

/** `useStorage` for the viewer's own value. It doesn't settle before the service has named them. */
export function useViewerStorage<T>(key: ViewerStorageKey<T>): StoredValue<T> {
  const viewerId = useViewerId();
  const stored = useStorage(key.of(viewerId));
  return useMemo(
    () => (viewerId === undefined ? { ...stored, isHydrated: false, isSettled: false } : stored),
    [stored, viewerId],
  );
}
