import { isRecord, parseJson } from '#app/platform';

export type HostFlagOverrides = Record<string, boolean | string | number>;

const isFlagValue = (value: unknown): value is boolean | string | number =>
  typeof value === 'boolean' || typeof value === 'string' || Number.isFinite(value);

/** Parses the host's flag overrides from JSON text, skipping invalid entries. */
export function parseHostFlagOverrides(text: string | null | undefined): HostFlagOverrides {
  // No prototype: "constructor" is a flag name like any other.
  const overrides: HostFlagOverrides = Object.create(null);
  const parsed = parseJson(text);
  if (!isRecord(parsed)) return overrides;
  for (const [name, value] of Object.entries(parsed)) {
    if (name !== '' && isFlagValue(value)) overrides[name] = value;
  }
  return overrides;
}
