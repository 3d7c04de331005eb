import { createKeyedMap, useKeyedValue } from '../../kernel';

const suppressedKeys = createKeyedMap<true>();

/** Keeps a collapsed highlight from expanding, such as during its intro. `key` is the highlight's id. */
export const setExpandSuppressed = (key: string, suppressed: boolean): void =>
  suppressedKeys.set(key, suppressed || undefined);

export const useExpandSuppressed = (key: string): boolean => useKeyedValue(suppressedKeys, key) === true;
