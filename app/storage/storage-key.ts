import { isRecord } from '#app/platform';

/** One setting or mark that outlives the run. Define it once, beside the code it belongs to. */
export interface StorageKey<T> {
  /** The name under which the text is stored: unique, and never changed, or the stored value is lost. */
  readonly name: string;
  readonly defaultValue: T;
  serialize(value: T): string;
  /** Parses the stored text. Must return a safe value, such as the default, for unreadable text. */
  deserialize(text: string): T;
}

/** The keys of all modules that have run. */
export const declaredKeys = new Set<StorageKey<unknown>>();

/** A stored record lacks the fields that a later version has added: they have their defaults. */
const withDefaults = <T>(value: T, defaultValue: T): T =>
  isRecord(value) && isRecord(defaultValue) ? { ...defaultValue, ...value } : value;

/**
 * A setting stored as JSON. A stored value that `accepts` refuses reads as the default; without `accepts` it must be
 * of the default's kind, which is enough for a boolean, a number or a text.
 */
export function createStorageKey<T>(
  name: string,
  defaultValue: T,
  accepts: (value: unknown) => boolean = (value) =>
    typeof value === typeof defaultValue && Array.isArray(value) === Array.isArray(defaultValue),
): StorageKey<T> {
  const key: StorageKey<T> = {
    name,
    defaultValue,
    serialize: (value) => JSON.stringify(value),
    deserialize(text) {
      try {
        const value: unknown = JSON.parse(text);
        return accepts(value) ? withDefaults(value as T, defaultValue) : defaultValue;
      } catch {
        return defaultValue;
      }
    },
  };
  declaredKeys.add(key as StorageKey<unknown>);
  return key;
}
