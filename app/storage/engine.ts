import { clock, createListeners, type Listeners, noop, onViewerLeave } from '#app/platform';
import { defaultStorageAdapter } from './adapters';
import { declaredKeys, type StorageKey, unnamedKeys } from './storage-key';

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
  /**
   * Whether to go by `value`: it has hydrated, or the device's store can't be read, and then it counts as empty. What shows
   * waits for this, and never for `isHydrated`, which may not come.
   */
  readonly isSettled: boolean;
}

/** How long a read may take, its repetitions included, before the value counts as settled. */
const PATIENCE_MS = 3000;
/** The pauses before a failed read is repeated. */
const RETRY_PAUSES_MS = [200, 1000];

/** A change that was made before the stored text had been read. It is made again to the stored value. */
interface EarlyChange<T> {
  apply(before: T): T;
  /** Whether its outcome is still to be stored, because it builds on the stored value. */
  isUnwritten: boolean;
}

interface Entry<T> {
  snapshot: StorageSnapshot<T>;
  listeners: Listeners;
  /** The read under way. */
  reading: Promise<void> | null;
  early: EarlyChange<T>[];
  isWriting: boolean;
  /** What is to be written next, null to remove it; undefined when the store is up to date. */
  unwritten: string | null | undefined;
}

// By name, not by key object: there is one value of a setting in the process.
const entries = new Map<string, Entry<unknown>>();

function entryOf<T>(key: StorageKey<T>): Entry<T> {
  let entry = entries.get(key.name) as Entry<T> | undefined;
  if (!entry) {
    const { defaultValue, isUnnamed: isInMemory = false } = key;
    entry = {
      snapshot: { value: defaultValue, isHydrated: isInMemory, isSettled: isInMemory },
      listeners: createListeners(),
      reading: null,
      early: [],
      isWriting: false,
      unwritten: undefined,
    };
    entries.set(key.name, entry as Entry<unknown>);
  }
  return entry;
}

function update<T>(entry: Entry<T>, change: Partial<StorageSnapshot<T>>): void {
  const before = entry.snapshot;
  const next = { ...before, ...change };
  const isSame =
    Object.is(next.value, before.value) &&
    next.isHydrated === before.isHydrated &&
    next.isSettled === before.isSettled;
  if (isSame) return;
  entry.snapshot = next;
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

const pause = (ms: number) => new Promise<void>((resolve) => void clock().setTimeout(resolve, ms));

/** Reads the stored text; undefined when that keeps failing. */
async function readText(name: string): Promise<string | null | undefined> {
  for (const pauseMs of [0, ...RETRY_PAUSES_MS]) {
    if (pauseMs > 0) await pause(pauseMs);
    try {
      return await defaultStorageAdapter().getItem(name);
    } catch {
      // Perhaps another program holds the database for a moment.
    }
  }
  return undefined;
}

async function readStored<T>(key: StorageKey<T>, entry: Entry<T>): Promise<void> {
  const limit = clock().setTimeout(() => update(entry, { isSettled: true }), PATIENCE_MS);
  const own = await readText(key.name);
  const text = own === null && key.formerName ? await readText(key.formerName) : own;
  clock().clearTimeout(limit);
  // If it can't be read, it stays unhydrated, or a caller would overwrite it with a value based on the default. The next read
  // tries again.
  if (text === undefined) return update(entry, { isSettled: true });
  const { early } = entry;
  entry.early = [];
  const value = early.reduce((before, { apply }) => apply(before), read(key, text));
  const isTakenOver = text !== own && !key.leavesFormer;
  if (isTakenOver) void takeOver(key, entry, key.serialize(value)).catch(noop);
  else if (early.some(({ isUnwritten }) => isUnwritten)) void store(key, entry, key.serialize(value));
  update(entry, { value, isHydrated: true, isSettled: true });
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

/** Stores a text, or removes it if it is null. */
async function store<T>(key: StorageKey<T>, entry: Entry<T>, text: string | null): Promise<void> {
  if (key.isUnnamed) return;
  entry.unwritten = text;
  await write(key.name, entry as Entry<unknown>);
}

/** Stores what an older version has kept under another name. That goes only once it is safe here: a phone can be full. */
async function takeOver<T>(key: StorageKey<T>, entry: Entry<T>, text: string): Promise<void> {
  await store(key, entry, text);
  const isStored = typeof (await readText(key.name)) === 'string';
  if (isStored && key.formerName) await defaultStorageAdapter().removeItem(key.formerName);
}

function replace<T>(key: StorageKey<T>, value: T, text: string | null | undefined): void {
  const entry = entryOf(key);
  if (!entry.snapshot.isHydrated) entry.early = [{ apply: () => value, isUnwritten: false }];
  if (text !== undefined) void store(key, entry, text);
  update(entry, { value });
}

/** The key's value: the default until it has hydrated, which begins with the first read or subscription. */
export function getStorageValue<T>(key: StorageKey<T>): T {
  const entry = entryOf(key);
  void hydrate(key, entry);
  return entry.snapshot.value;
}

/** Replaces the value. One that builds on the former value goes through `changeStorageValue`. */
export function setStorageValue<T>(key: StorageKey<T>, value: T, options?: StorageOptions): void {
  replace(key, value, options?.persist === false ? undefined : key.serialize(value));
}

/**
 * Changes a part of the value, such as an entry of a list. While the stored text hasn't been read, the change applies in
 * memory only, and is made to the stored value once that is known: so it never overwrites what it can't see.
 */
export function changeStorageValue<T>(key: StorageKey<T>, change: (before: T) => T): void {
  const entry = entryOf(key);
  const value = change(entry.snapshot.value);
  if (entry.snapshot.isHydrated) {
    setStorageValue(key, value);
    return;
  }
  entry.early.push({ apply: change, isUnwritten: true });
  update(entry, { value });
  void hydrate(key, entry);
}

export function removeStorageValue<T>(key: StorageKey<T>): void {
  replace(key, key.defaultValue, null);
}

onViewerLeave(() => {
  for (const key of unnamedKeys) removeStorageValue(key);
});

/** Subscribes to every change of a key, and to its value being settled and hydrated. */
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

function whenStorage<T>(
  key: StorageKey<T>,
  isReached: (snapshot: StorageSnapshot<T>) => boolean,
): Promise<T> {
  return new Promise((resolve) => {
    const settle = () => {
      const snapshot = getStorageSnapshot(key);
      if (!isReached(snapshot)) return;
      unsubscribe();
      resolve(snapshot.value);
    };
    const unsubscribe = subscribeStorage(key, settle);
    settle();
  });
}

/** Hydrates the key and gives its value. Stays pending while the device's store can't be read. */
export const whenStorageHydrated = <T>(key: StorageKey<T>): Promise<T> =>
  whenStorage(key, ({ isHydrated }) => isHydrated);

/** Gives the value to go by: the stored one, or the default if the device's store can't be read. */
export const whenStorageSettled = <T>(key: StorageKey<T>): Promise<T> =>
  whenStorage(key, ({ isSettled }) => isSettled);

export function __resetStorageForTests(): void {
  entries.clear();
}
