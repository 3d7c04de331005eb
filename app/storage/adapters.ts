import { createMemoryKeyValueStore, type KeyValueStore, keyValueStore } from '#app/platform';

export type StorageAdapter = KeyValueStore;

/** Delegates to whichever device store is installed at the time of the call. */
export const createAsyncStorageAdapter = (): StorageAdapter => ({
  getItem: (name) => keyValueStore().getItem(name),
  setItem: (name, value) => keyValueStore().setItem(name, value),
  removeItem: (name) => keyValueStore().removeItem(name),
});

let shared: StorageAdapter | undefined;

export function defaultStorageAdapter(): StorageAdapter {
  shared ??= createAsyncStorageAdapter();
  return shared;
}

export const createMemoryStorageAdapter = (initial: Readonly<Record<string, string>> = {}): StorageAdapter =>
  createMemoryKeyValueStore(new Map(Object.entries(initial)));
