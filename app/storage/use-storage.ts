import { useCallback, useMemo, useSyncExternalStore } from 'react';
import { onceNamed, useViewerId, type ViewerId } from '#app/platform';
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

/**
 * Changes the viewer's own value, outside rendering. What somebody changes before the service has named them applies at once,
 * and is stored when it has.
 */
export function changeForViewer<T>(
  key: ViewerStorageKey<T>,
  viewerId: ViewerId,
  change: (own: StorageKey<T>) => void,
): void {
  if (viewerId === undefined) change(key.of(viewerId));
  onceNamed(viewerId, (owner) => change(key.of(owner)));
}

/** `useStorage` for the viewer's own value. It doesn't settle before the service has named them; see `changeForViewer`. */
export function useViewerStorage<T>(key: ViewerStorageKey<T>): StoredValue<T> {
  const viewerId = useViewerId();
  const stored = useStorage(key.of(viewerId));
  return useMemo(() => {
    if (viewerId !== undefined) return stored;
    return {
      ...stored,
      isHydrated: false,
      isSettled: false,
      setValue: (value) => changeForViewer(key, viewerId, (own) => setStorageValue(own, value)),
      changeValue: (change) => changeForViewer(key, viewerId, (own) => changeStorageValue(own, change)),
      remove: () => changeForViewer(key, viewerId, removeStorageValue),
    };
  }, [key, stored, viewerId]);
}
