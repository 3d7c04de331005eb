import { type FlagOverrides, type FlagOverrideValue, isRecord } from '#app/platform';

export const DEV_FLAG_OVERRIDES_VERSION = 2;

/** The flag values that a developer has forced on this device. */
export interface DevFlagOverrides {
  readonly version: typeof DEV_FLAG_OVERRIDES_VERSION;
  readonly overridesByKey: FlagOverrides;
  /** The flags whose overrides stay stored but aren't applied. */
  readonly disabledKeys: readonly string[];
}

const recordOf = (overridesByKey: FlagOverrides, disabledKeys: readonly string[]): DevFlagOverrides => ({
  version: DEV_FLAG_OVERRIDES_VERSION,
  overridesByKey,
  disabledKeys,
});

export const EMPTY_DEV_FLAG_OVERRIDES = Object.freeze(recordOf(Object.freeze({}), Object.freeze([])));

export const clearedDevFlagOverrides = (): DevFlagOverrides => recordOf({}, []);

const isOverride = (entry: [string, unknown]): entry is [string, FlagOverrideValue] =>
  entry[1] === null || typeof entry[1] !== 'object';

// `Object.fromEntries` defines own properties, so "__proto__" is a flag name like any other.
const validOverrides = (value: unknown): FlagOverrides =>
  isRecord(value) ? Object.fromEntries(Object.entries(value).filter(isOverride)) : {};

const without = (overrides: FlagOverrides, names: readonly string[]): FlagOverrides =>
  Object.fromEntries(Object.entries(overrides).filter(([name]) => !names.includes(name)));

/** Reads a stored record, or the bare map that version 1 stored. Throws for text that isn't JSON. */
export function parseDevFlagOverrides(text: string): DevFlagOverrides {
  const stored: unknown = JSON.parse(text);
  if (!isRecord(stored)) return EMPTY_DEV_FLAG_OVERRIDES;
  if (!Object.hasOwn(stored, 'overridesByKey')) return recordOf(validOverrides(stored), []);
  const overrides = validOverrides(stored.overridesByKey);
  const disabled = Array.isArray(stored.disabledKeys) ? stored.disabledKeys : [];
  return recordOf(
    overrides,
    disabled.filter((name) => typeof name === 'string' && Object.hasOwn(overrides, name)),
  );
}

export const getEffectiveFlagOverrides = (record: DevFlagOverrides): FlagOverrides =>
  without(record.overridesByKey, record.disabledKeys);

/** A flag's stored override, applied or not. */
export const getFlagOverride = ({ overridesByKey }: DevFlagOverrides, name: string) =>
  Object.hasOwn(overridesByKey, name) ? overridesByKey[name] : undefined;

export const isFlagOverrideDisabled = (record: DevFlagOverrides, name: string): boolean =>
  record.disabledKeys.includes(name);

/** Sets an override. Without a value it removes the override and its disabled mark. */
export function setFlagOverride(
  record: DevFlagOverrides,
  name: string,
  value?: FlagOverrideValue,
): DevFlagOverrides {
  const { overridesByKey, disabledKeys } = record;
  if (value !== undefined) return recordOf({ ...overridesByKey, [name]: value }, disabledKeys);
  return recordOf(without(overridesByKey, [name]), setFlagOverrideDisabled(record, name, false).disabledKeys);
}

export function setFlagOverrideDisabled(
  record: DevFlagOverrides,
  name: string,
  disabled: boolean,
): DevFlagOverrides {
  if (disabled === isFlagOverrideDisabled(record, name)) return record;
  const others = record.disabledKeys.filter((other) => other !== name);
  return recordOf(record.overridesByKey, disabled ? [...others, name] : others);
}
