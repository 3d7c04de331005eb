import { useCallback, useMemo } from 'react';
import * as v from 'valibot';
import { parseJson } from '#app/platform';
import { useLocalStorage } from './use-local-storage';

const STORAGE_KEY = 'pagePreferences';

const PREFERENCES = v.fallback(v.record(v.string(), v.unknown()), {});

/**
 * One field of the viewer's persisted preference record. `schema` must be a constant with a fallback, which is what a
 * missing or broken value reads as. The value keeps its identity while other fields change.
 */
export function usePreference<Value>(
  field: string,
  schema: v.SchemaWithFallback<v.GenericSchema<unknown, Value>, v.Fallback<v.GenericSchema<unknown, Value>>>,
): [value: Value, update: (change: (current: Value) => Value) => void] {
  const [stored, setStored] = useLocalStorage<unknown>(STORAGE_KEY);
  const text = JSON.stringify(v.parse(PREFERENCES, stored)[field] ?? null);
  const value = useMemo(() => v.parse(schema, parseJson(text)), [schema, text]);

  const update = useCallback(
    (change: (current: Value) => Value) =>
      setStored((current: unknown) => {
        const preferences = v.parse(PREFERENCES, current);
        return { ...preferences, [field]: change(v.parse(schema, preferences[field])) };
      }),
    [field, schema, setStored],
  );

  return [value, update];
}
