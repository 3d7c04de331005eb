import { createListeners, type Listeners } from '#app/platform';
import { defaultStorageAdapter } from './adapters';
import { declaredKeys, type StorageKey } from './storage-key';

export interface StorageOptions {
  /** Whether to store the change; false keeps it in memory only. */
  persist?: boolean;
  /**
   * Marks a value that equals the default as an explicit choice. Has no effect here: every value that is set
   * is stored.
   */
  forceExplicit?: boolean;
}

export interface StorageSnapshot<T> {
  readonly value: T;
  /** Whether the stored text has been read, or found absent. */
  readonly isHydrated: boolean;
}

interface Entry<T> {
  snapshot: StorageSnapshot<T>;
  listeners: Listeners;
  /** The read under way. */
  reading: Promise<void> | null;
  /** True if the value was set or removed in this run, so that the stored text is outdated. */
  isTouched: boolean;
  isWriting: boolean;
  /** What is to be written next, null to remove it; undefined when the store is up to date. */
  unwritten: string | null | undefined;
}

// By name, not by key object: there is one value of a setting in the process.
const entries = new Map<string, Entry<unknown>>();

function entryOf<T>(key: StorageKey<T>): Entry<T> {
  let entry = entries.get(key.name) as Entry<T> | undefined;
  if (!entry) {
    entry = {
      snapshot: { value: key.defaultValue, isHydrated: false },
      listeners: createListeners(),
      reading: null,
      isTouched: false,
      isWriting: false,
      unwritten: undefined,
    };
    entries.set(key.name, entry as Entry<unknown>);
  }
  return entry;
}

function update<T>(entry: Entry<T>, value: T, isHydrated: boolean): void {
  const { snapshot } = entry;
  if (Object.is(value, snapshot.value) && isHydrated === snapshot.isHydrated) return;
  entry.snapshot = { value, isHydrated };
  entry.listeners.notify();
}

function read<T>(key: StorageKey<T>, text: string | null): T {
  if (text === null) return key.defaultValue;
  try {
    return key.deserialize(text);
  } catch {
    return key.defaultValue;
  }
}

async function readStored<T>(key: StorageKey<T>, entry: Entry<T>): Promise<void> {
  try {
    const text = await defaultStorageAdapter().getItem(key.name);
    update(entry, entry.isTouched ? entry.snapshot.value : read(key, text), true);
  } catch {
    // Stay unhydrated, or a caller would overwrite the stored value with one based on the default. The next
    // read retries.
  }
}

async function hydrate<T>(key: StorageKey<T>, entry: Entry<T>): Promise<void> {
  if (entry.snapshot.isHydrated) return;
  entry.reading ??= readStored(key, entry).finally(() => {
    entry.reading = null;
  });
  await entry.reading;
}

/** Serializes writes; of those waiting, only the last is written. */
async function write(name: string, entry: Entry<unknown>): Promise<void> {
  if (entry.isWriting) return;
  entry.isWriting = true;
  while (entry.unwritten !== undefined) {
    const text = entry.unwritten;
    entry.unwritten = undefined;
    try {
      if (text === null) await defaultStorageAdapter().removeItem(name);
      else await defaultStorageAdapter().setItem(name, text);
    } catch {
      // The value still applies in memory for this run.
    }
  }
  entry.isWriting = false;
}

function change<T>(key: StorageKey<T>, value: T, text: string | null | undefined): void {
  const entry = entryOf(key);
  entry.isTouched = true;
  if (text !== undefined) {
    entry.unwritten = text;
    void write(key.name, entry as Entry<unknown>);
  }
  update(entry, value, entry.snapshot.isHydrated);
}

/** The key's value: the default until it has hydrated, which begins with the first read or subscription. */
export function getStorageValue<T>(key: StorageKey<T>): T {
  const entry = entryOf(key);
  void hydrate(key, entry);
  return entry.snapshot.value;
}

export function setStorageValue<T>(key: StorageKey<T>, value: T, options?: StorageOptions): void {
  change(key, value, options?.persist === false ? undefined : key.serialize(value));
}

export function removeStorageValue<T>(key: StorageKey<T>): void {
  change(key, key.defaultValue, null);
}

/** Subscribes to every change of a key and to the end of its hydration. */
export function subscribeStorage<T>(key: StorageKey<T>, listener: () => void): () => void {
  const entry = entryOf(key);
  const subscription = entry.listeners.add(listener);
  void hydrate(key, entry);
  return subscription.remove;
}

/** Reads the stored value. Resolves once that has ended, even if the device's store can't be read. */
export const hydrateStorage = <T>(key: StorageKey<T>): Promise<void> => hydrate(key, entryOf(key));

/** Hydrates the keys of all modules that have run. Components that mount later then have their settings at once. */
export function hydrateStorageAhead(): void {
  for (const key of declaredKeys) void hydrate(key, entryOf(key));
}

export const isStorageHydrated = <T>(key: StorageKey<T>): boolean => entryOf(key).snapshot.isHydrated;

/** The key's value and hydration. Returns the same object until one of them changes. */
export const getStorageSnapshot = <T>(key: StorageKey<T>): StorageSnapshot<T> => entryOf(key).snapshot;

/** Hydrates the key and gives its value. Stays pending while the device's store can't be read. */
export function whenStorageHydrated<T>(key: StorageKey<T>): Promise<T> {
  return new Promise((resolve) => {
    const settle = () => {
      if (!isStorageHydrated(key)) return;
      unsubscribe();
      resolve(getStorageValue(key));
    };
    const unsubscribe = subscribeStorage(key, settle);
    settle();
  });
}

export function __resetStorageForTests(): void {
  entries.clear();
}
