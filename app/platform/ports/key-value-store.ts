import { createPort } from '../port';

/** Persistent string storage by key. */
export interface KeyValueStore {
  getItem(name: string): Promise<string | null>;
  setItem(name: string, value: string): Promise<void>;
  removeItem(name: string): Promise<void>;
}

export function createMemoryKeyValueStore(entries = new Map<string, string>()): KeyValueStore {
  return {
    getItem: async (name) => entries.get(name) ?? null,
    setItem: async (name, value) => void entries.set(name, value),
    removeItem: async (name) => void entries.delete(name),
  };
}

export const keyValueStore = createPort<KeyValueStore>(createMemoryKeyValueStore());
