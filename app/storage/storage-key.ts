import { isRecord, type ViewerId } from '#app/platform';

/** One setting or mark that outlives the run. Define it once, beside the code it belongs to. */
export interface StorageKey<T> {
  /** The name under which the text is stored: unique, and never changed, or the stored value is lost. */
  readonly name: string;
  readonly defaultValue: T;
  serialize(value: T): string;
  /** Parses the stored text. Must return a safe value, such as the default, for unreadable text. */
  deserialize(text: string): T;
  /** Where an older version has stored the value. The first key that finds none of its own takes it over. */
  readonly formerName?: string;
  /** Whether it only reads that value, and leaves it to another key. */
  readonly leavesFormer?: boolean;
  /** Whether it belongs to a viewer whom the service hasn't named yet. It is kept in memory only, and ends with them. */
  readonly isUnnamed?: boolean;
}

/** The keys of all modules that have run, but for those of viewers. */
export const declaredKeys = new Set<StorageKey<unknown>>();

/** The keys in use for viewers without a name. */
export const unnamedKeys = new Set<StorageKey<unknown>>();

type Accepts = (value: unknown) => boolean;

const isLike =
  (defaultValue: unknown): Accepts =>
  (value) =>
    typeof value === typeof defaultValue && Array.isArray(value) === Array.isArray(defaultValue);

/** A stored record lacks the fields that a later version has added: they have their defaults. */
const withDefaults = <T>(value: T, defaultValue: T): T =>
  isRecord(value) && isRecord(defaultValue) ? { ...defaultValue, ...value } : value;

function describeKey<T>(name: string, defaultValue: T, accepts = isLike(defaultValue)): StorageKey<T> {
  return {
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
}

/**
 * A setting stored as JSON. A stored value that `accepts` refuses reads as the default; without `accepts` it must be
 * of the default's kind, which is enough for a boolean, a number or a text.
 */
export function createStorageKey<T>(name: string, defaultValue: T, accepts?: Accepts): StorageKey<T> {
  const key = describeKey(name, defaultValue, accepts);
  declaredKeys.add(key as StorageKey<unknown>);
  return key;
}

/** A setting of which each viewer of this phone has their own. Components read it with `useViewerStorage`. */
export interface ViewerStorageKey<T> {
  /** The viewer's own key, always the same one. Takes what `useViewerId` returns. */
  of(viewerId: ViewerId): StorageKey<T>;
}

/**
 * Declares, like `createStorageKey`, what a viewer has dismissed, left or watched. The next one on the phone neither loses nor
 * learns anything by it. People who aren't signed in share one value.
 */
export function createViewerStorageKey<T>(
  name: string,
  defaultValue: T,
  accepts?: Accepts,
): ViewerStorageKey<T> {
  const keys = new Map<ViewerId, StorageKey<T>>();
  return {
    of(viewerId) {
      const known = keys.get(viewerId);
      if (known) return known;
      const isUnnamed = viewerId === undefined;
      const key: StorageKey<T> = {
        // What guests have isn't that of a viewer without a name.
        ...describeKey(`${name}/${isUnnamed ? '?' : (viewerId ?? '')}`, defaultValue, accepts),
        // Older versions had one value for all. It goes to the first viewer with a name: they have most likely left it. Until
        // then guests have it, too, but can't take it: a login may only be slow to come from the key store.
        formerName: isUnnamed ? undefined : name,
        leavesFormer: viewerId === null,
        isUnnamed,
      };
      keys.set(viewerId, key);
      if (isUnnamed) unnamedKeys.add(key as StorageKey<unknown>);
      return key;
    },
  };
}
