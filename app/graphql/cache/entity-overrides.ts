import { isRecord } from '#app/platform';

/** Field values that developers lay over one cached entity. */
export type EntityFieldOverride = Readonly<Record<string, unknown>>;

const overrides = new Map<string, EntityFieldOverride>();

const keyOf = (typename: string, id: string) => `${typename}:${id}`;

export const entityFieldOverrides = (): Record<string, EntityFieldOverride> => Object.fromEntries(overrides);

/** A no-op: this build doesn't override the service's responses. */
export function setEntityFieldOverride(
  _typename: string,
  _id: string,
  _fields: Record<string, unknown>,
): void {}

export const getEntityFieldOverride = (typename: string, id: string): EntityFieldOverride | undefined =>
  overrides.get(keyOf(typename, id));

/** Clears one entity's overrides, or all of them without arguments. */
export function clearEntityFieldOverrides(typename?: string | null, id?: string | null): void {
  if (typename === undefined && id === undefined) overrides.clear();
  else if (typename != null && id != null) overrides.delete(keyOf(typename, id));
}

export function __resetDevGqlOverrides(): void {
  overrides.clear();
}

/** Applies an override to a stored value: two records are merged, and anything else is replaced whole. */
export const overrideValue = (stored: unknown, override: unknown): unknown =>
  isRecord(stored) && isRecord(override) ? { ...stored, ...override } : override;
