import { useCallback, useSyncExternalStore } from 'react';
import { createListeners, type Listeners, onViewerLeave } from '#app/platform';

/** A map whose listeners hear about one key only. Values are compared by identity. */
export interface KeyedMap<Value> {
  get(key: string): Value | undefined;
  /** Sets a key's value. Undefined deletes the key. */
  set(key: string, value: Value | undefined): void;
  /** Deletes every key, and notifies its listeners. */
  clear(): void;
  /** Calls the listener when the key's value changes. Returns an unsubscribe function. */
  subscribe(key: string, listener: () => void): () => void;
  /** Drops all values and listeners, for tests. */
  reset(): void;
}

export function createKeyedMap<Value>(): KeyedMap<Value> {
  const values = new Map<string, Value>();
  const listenersByKey = new Map<string, Listeners>();
  return {
    get: (key) => values.get(key),
    set(key, value) {
      if (Object.is(values.get(key), value)) return;
      if (value === undefined) values.delete(key);
      else values.set(key, value);
      listenersByKey.get(key)?.notify();
    },
    clear() {
      const keys = [...values.keys()];
      values.clear();
      for (const key of keys) listenersByKey.get(key)?.notify();
    },
    subscribe(key, listener) {
      const listeners = listenersByKey.get(key) ?? createListeners();
      listenersByKey.set(key, listeners);
      const subscription = listeners.add(listener);
      return () => {
        subscription.remove();
        if (listenersByKey.get(key)?.size === 0) listenersByKey.delete(key);
      };
    },
    reset() {
      values.clear();
      listenersByKey.clear();
    },
  };
}

/** Creates a map of a viewer's data. It empties when that viewer leaves. */
export function createViewerKeyedMap<Value>(): KeyedMap<Value> {
  const map = createKeyedMap<Value>();
  onViewerLeave(map.clear);
  return map;
}

/** Reads one key of a map, and re-renders when its value changes. */
export function useKeyedValue<Value>(map: KeyedMap<Value>, key: string): Value | undefined {
  const subscribe = useCallback((listener: () => void) => map.subscribe(key, listener), [map, key]);
  return useSyncExternalStore(subscribe, () => map.get(key));
}
