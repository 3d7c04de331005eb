import { type FlagOverrideValue, parseJson } from '#app/platform';
import type { VariationType } from './declared-flags';

interface ValueType {
  /** Completes "The value must be …". */
  description: string;
  /** Whether a flag of this type would use the override. */
  fits(value: unknown): value is FlagOverrideValue;
}

const isText = (value: unknown) => typeof value === 'string';

function isJsonText(value: unknown): value is string {
  const parsed = isText(value) && parseJson(value);
  return typeof parsed === 'object' && parsed !== null;
}

export const VALUE_TYPES: Record<VariationType, ValueType> = {
  BOOLEAN: { description: 'true or false', fits: (value) => typeof value === 'boolean' },
  STRING: { description: 'a text', fits: isText },
  INTEGER: { description: 'a whole number', fits: (value): value is number => Number.isInteger(value) },
  NUMERIC: { description: 'a number', fits: (value): value is number => Number.isFinite(value) },
  JSON: { description: 'a JSON object or list', fits: isJsonText },
};

/** The override for a text typed by hand; undefined if it doesn't fit the type. JSON is stored as its text. */
export function parseTypedValue(type: VariationType, text: string): FlagOverrideValue | undefined {
  const value = type === 'STRING' || type === 'JSON' ? text : parseJson(text);
  return VALUE_TYPES[type].fits(value) ? value : undefined;
}
