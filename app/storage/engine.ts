import { createListeners, type Listeners } from '#app/platform';
import { defaultStorageAdapter } from './adapters';
import type { StorageKey } from './storage-key';

export interface StorageOptions {
  /** False keeps the change to this run: the stored text stays as it was. */
  persist?: boolean;
  /** Marks a choice that equals the default as a choice all the same. Every value set here is stored, so it is one. */
  forceExplicit?: boolean;
}

export interface StorageSnapshot<T> {
  readonly value: T;
  /** False until the stored text has been read, or found absent. */
  readonly isHydrated: boolean;
}

interface Entry<T> {
  snapshot: StorageSnapshot<T>;
  listeners: Listeners;
  isReading: boolean;
  /** Set or removed in this run: what is stored is older. */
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
      isReading: false,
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

async function hydrate<T>(key: StorageKey<T>, entry: Entry<T>): Promise<void> {
  if (entry.isReading || entry.snapshot.isHydrated) return;
  entry.isReading = true;
  try {
    const text = await defaultStorageAdapter().getItem(key.name);
    update(entry, entry.isTouched ? entry.snapshot.value : read(key, text), true);
  } catch {
    // Still not hydrated, or whoever builds on the stored value would overwrite it with one built on the default. The
    // next read tries again.
  } finally {
    entry.isReading = false;
  }
}

/** Writes one after the other, and of those that wait only the last. */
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
      // The value holds for this run.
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

/** The default until the key has hydrated, which begins with its first read or subscription. */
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

/** The listener hears every change and the end of hydration. */
export function subscribeStorage<T>(key: StorageKey<T>, listener: () => void): () => void {
  const entry = entryOf(key);
  const subscription = entry.listeners.add(listener);
  void hydrate(key, entry);
  return subscription.remove;
}

export const isStorageHydrated = <T>(key: StorageKey<T>): boolean => entryOf(key).snapshot.isHydrated;

/** The same record until value or hydration change. */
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
