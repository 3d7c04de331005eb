import { useCallback, useMemo, useState, useSyncExternalStore } from 'react';
import { createListeners, useLatestRef } from '#app/platform';
import { attempt, guardedLocalStorage, type TextStorage } from '../core';

interface Serializer {
  parse(text: string): unknown;
  stringify(value: unknown): string;
}

export interface StorageStateOptions<T> {
  /** The value while nothing is stored. Read on the first render only; a function is called for it. */
  defaultValue?: T | (() => T);
  serializer?: Serializer;
  storage?: TextStorage;
  /** Follows changes that other documents make. On by default. */
  sync?: boolean;
  /** Writes the default when nothing is stored. */
  storeDefault?: boolean;
}

export type StorageState<T> = [
  value: T,
  setValue: (next: T | ((current: T) => T)) => void,
  remove: () => void,
];

const JSON_SERIALIZER: Serializer = {
  parse: (text) => (text === 'undefined' ? undefined : JSON.parse(text)),
  stringify: (value) => JSON.stringify(value) ?? 'undefined',
};

/** Called with the key that this page changed: a document gets no storage event for its own writes. */
const pageChanges = createListeners<[key: string]>();

const browserStorage = () => attempt(() => localStorage, null) ?? attempt(() => sessionStorage, null);

const isEventOf = ({ storageArea }: StorageEvent, storage: TextStorage | null) =>
  storageArea === (storage === guardedLocalStorage ? browserStorage() : storage);

/** State that is kept in the browser's storage. All instances with the same key stay in step. */
export function useStorageState<T>(key: string, options: StorageStateOptions<T> = {}): StorageState<T> {
  const { storage = browserStorage(), sync = true, storeDefault = false } = options;
  const [defaultValue] = useState(options.defaultValue as T | (() => T));
  const serializer = useLatestRef(options.serializer ?? JSON_SERIALIZER);

  const entry = useMemo(() => {
    let last: { text: string | null; value: T } | undefined;
    const write = (value: T) => attempt(() => storage?.setItem(key, serializer.current.stringify(value)));

    function read(): T {
      const text = attempt(() => storage?.getItem(key) ?? null, null);
      if (text === null && storeDefault && defaultValue !== undefined) {
        write(defaultValue);
        last = { text: attempt(() => storage?.getItem(key) ?? null, null), value: defaultValue };
      } else if (last?.text !== text) {
        // The parsed value is kept, so that its identity changes only with the text.
        const parse = () => (text === null ? defaultValue : (serializer.current.parse(text) as T));
        last = { text, value: attempt(parse, defaultValue) };
      }
      return last.value;
    }

    return {
      read,
      set(next: T | ((current: T) => T)) {
        write(next instanceof Function ? next(read()) : next);
        pageChanges.notify(key);
      },
      remove() {
        attempt(() => storage?.removeItem(key));
        pageChanges.notify(key);
      },
    };
  }, [key, storage, storeDefault, defaultValue, serializer]);

  const subscribe = useCallback(
    (onChange: () => void) => {
      const changes = pageChanges.add((changed) => changed === key && onChange());
      const onStorage = (event: StorageEvent) => {
        // The key is null when the whole storage was cleared.
        if ((event.key ?? key) === key && isEventOf(event, storage)) onChange();
      };
      if (sync) addEventListener('storage', onStorage);
      return () => {
        changes.remove();
        removeEventListener('storage', onStorage);
      };
    },
    [key, storage, sync],
  );

  const value = useSyncExternalStore(subscribe, entry.read);
  return useMemo(() => [value, entry.set, entry.remove], [value, entry]);
}
