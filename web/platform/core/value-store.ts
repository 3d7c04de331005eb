import { pageSingleton } from './singleton';

const values = pageSingleton(() => new Map<string, unknown>());

/** Values that one part of the page keeps for another, in memory. */
export const pageValueStore = {
  get: (key: string): unknown => values().get(key),
  set: (key: string, value: unknown): void => void values().set(key, value),
};
