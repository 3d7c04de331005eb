import { useSyncExternalStore } from 'react';

/** One fact of the viewer or the device, known to the whole process. Listeners read the new value themselves. */
export interface Fact<T> {
  get(): T;
  /** Tells the listeners when the value differs. */
  set(value: T): void;
  /** Holds the same function once. */
  subscribe(listener: () => void): () => void;
  /** Back to the start, with no listeners and without telling anybody. */
  __reset(): void;
}

export function createFact<T>(initial: T): Fact<T> {
  let value = initial;
  const listeners = new Set<() => void>();
  return {
    get: () => value,
    set(next) {
      if (Object.is(next, value)) return;
      value = next;
      for (const listener of [...listeners]) listener();
    },
    subscribe(listener) {
      listeners.add(listener);
      return () => void listeners.delete(listener);
    },
    __reset() {
      value = initial;
      listeners.clear();
    },
  };
}

export const useFact = <T>(fact: Fact<T>): T => useSyncExternalStore(fact.subscribe, fact.get, fact.get);
