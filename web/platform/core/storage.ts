import { clock, parseJson } from '#app/platform';
import { attempt } from './attempt';

export type TextStorage = Pick<Storage, 'getItem' | 'setItem' | 'removeItem'>;

/** The expiry has a key of its own, so that every reader finds a plain JSON value under the entry's key. */
const expiryKeyOf = (key: string) => `${key}:expiresAt`;

/** Local storage that behaves as empty where it is blocked or full. Writing an entry drops its expiry. */
export const guardedLocalStorage: TextStorage = {
  getItem: (key) => attempt(() => localStorage.getItem(key), null),
  setItem: (key, text) =>
    attempt(() => {
      localStorage.setItem(key, text);
      localStorage.removeItem(expiryKeyOf(key));
    }),
  removeItem: (key) =>
    attempt(() => {
      localStorage.removeItem(key);
      localStorage.removeItem(expiryKeyOf(key));
    }),
};

export function isStoredEntryExpired(key: string): boolean {
  const expiresAt = guardedLocalStorage.getItem(expiryKeyOf(key));
  return expiresAt !== null && Number(expiresAt) <= clock().now();
}

/** Plain data that outlives the page. */
export const pageStorage = {
  get<T>(key: string, defaultValue: T): T {
    if (isStoredEntryExpired(key)) guardedLocalStorage.removeItem(key);
    const value = parseJson(guardedLocalStorage.getItem(key));
    return value === undefined ? defaultValue : (value as T);
  },
  set(key: string, value: unknown, { expireInMS }: { expireInMS?: number } = {}): void {
    guardedLocalStorage.setItem(key, JSON.stringify(value));
    if (expireInMS !== undefined) {
      guardedLocalStorage.setItem(expiryKeyOf(key), String(clock().now() + expireInMS));
    }
  },
  remove(key: string): void {
    guardedLocalStorage.removeItem(key);
  },
};
