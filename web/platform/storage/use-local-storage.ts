import { guardedLocalStorage, isStoredEntryExpired } from '../core';
import { type StorageState, type StorageStateOptions, useStorageState } from './use-storage-state';

/** `useStorageState` over local storage, sharing its entries with `pageStorage`. An expired entry is removed. */
export function useLocalStorage<T = null>(
  key: string,
  defaultValue: T | (() => T) = null as T,
  options?: Pick<StorageStateOptions<T>, 'serializer' | 'sync'>,
): StorageState<T> {
  if (isStoredEntryExpired(key)) guardedLocalStorage.removeItem(key);
  return useStorageState(key, { ...options, defaultValue, storage: guardedLocalStorage });
}
