import { createPort } from '../port';

/** The phone's store for secrets: one entry a service, readable after the first unlock. */
export interface KeyStore {
  /** Reads an entry. Resolves with null only when it is known to be missing; rejects when the store can't be read. */
  read(service: string): Promise<string | null>;
  write(service: string, account: string, value: string): Promise<void>;
  delete(service: string): Promise<void>;
}

export function createMemoryKeyStore(entries = new Map<string, string>()): KeyStore {
  return {
    read: async (service) => entries.get(service) ?? null,
    write: async (service, _account, value) => void entries.set(service, value),
    delete: async (service) => void entries.delete(service),
  };
}

export const keyStore = createPort<KeyStore>(createMemoryKeyStore());
