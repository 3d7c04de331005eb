/**
 * Parser combinators for push payloads. A message is declared as its shape, with a reader for each field.
 * Nothing throws: a missing required field rejects the payload, and other fields have defaults.
 */
import { isRecord } from '#app/platform';

export type WireRecord = Readonly<Record<string, unknown>>;

/** Returns the typed message, or null for a payload that isn't one. */
export type Parser<T> = (payload: unknown) => T | null;

const REJECTED = Symbol('rejected');
type Rejected = typeof REJECTED;

/** Reads one field from a record. Undefined leaves the field out of the message. */
type Field<T> = (record: WireRecord) => T;
type Fields = Record<string, Field<unknown>>;
type ValueOf<F> = F extends Field<infer T> ? Exclude<T, Rejected> : never;
type LeftOut<F> = { [K in keyof F]: undefined extends ValueOf<F[K]> ? K : never }[keyof F];
type Flat<T> = { [K in keyof T]: T[K] };
type Shape<F> = Flat<
  { [K in Exclude<keyof F, LeftOut<F>>]: ValueOf<F[K]> } & {
    [K in LeftOut<F>]?: Exclude<ValueOf<F[K]>, undefined>;
  }
>;

/** The message type that a parser returns. */
export type MessageOf<P> = P extends Parser<infer T> ? T : never;

// Values

export function toText(value: unknown): string {
  if (typeof value === 'string') return value;
  return typeof value === 'number' || typeof value === 'boolean' ? String(value) : '';
}

/** Converts a value to a number; 0 when it is none, such as a word. JSON can hold numbers that parse as infinite: 0, too. */
export function toNumber(value: unknown): number {
  const isConvertible = ['number', 'string', 'boolean'].includes(typeof value);
  const number = isConvertible ? Number(value) : 0;
  return Number.isFinite(number) ? number : 0;
}

/** Converts a value to a count, which is whole and not negative. */
export function nonNegativeInt(value: unknown): number {
  const count = Math.floor(toNumber(value));
  return isPositive(count) ? count : 0;
}

/** Whether a number is positive and finite. */
export const isPositive = (value: number): boolean => value > 0 && Number.isFinite(value);

/** Returns the text under the first key that holds one. */
export const readString = (record: WireRecord, ...keys: string[]): string | null =>
  (keys.map((key) => record[key]).find((value) => typeof value === 'string') as string | undefined) ?? null;

// Paths: "data.poll.id" goes down record by record; of several paths, the first that fits is taken.

type Reach = (record: WireRecord) => unknown;

function reach(path: string): Reach {
  const keys = path.split('.');
  return (record) => {
    let value: unknown = record;
    for (const key of keys) {
      if (typeof value !== 'object' || value === null) return undefined;
      value = (value as WireRecord)[key];
    }
    return value;
  };
}

function firstOf<T>(paths: string[], fits: (value: unknown) => value is T): Field<T | null> {
  const reaches = paths.map(reach);
  return (record) => {
    for (const read of reaches) {
      const value = read(record);
      if (fits(value)) return value;
    }
    return null;
  };
}

const isPresent = (value: unknown): value is unknown => value !== undefined && value !== null;

// Fields that convert

/** Reads a text, with numbers written out; empty when there is none. */
export const text = (...paths: string[]): Field<string> => textOr('', ...paths);

export function textOr(fallback: string, ...paths: string[]): Field<string> {
  const read = firstOf(paths, isPresent);
  return (record) => {
    const value = read(record);
    return value === null ? fallback : toText(value);
  };
}

export function number(...paths: string[]): Field<number> {
  const read = firstOf(paths, isPresent);
  return (record) => toNumber(read(record));
}

/** Reads a required text, such as an id. */
export function id(...paths: string[]): Field<string | Rejected> {
  const reads = paths.map((path) => text(path));
  return (record) => {
    for (const read of reads) {
      const value = read(record);
      if (value !== '') return value;
    }
    return REJECTED;
  };
}

export function count(path: string): Field<number> {
  const read = reach(path);
  return (record) => nonNegativeInt(read(record));
}

/** Reads a boolean: only JSON's own `true` counts as true. */
export function flag(path: string): Field<boolean> {
  const read = reach(path);
  return (record) => read(record) === true;
}

/** Reads a boolean from senders that write 1 or "yes" for true. */
export function truthy(path: string): Field<boolean> {
  const read = reach(path);
  return (record) => Boolean(read(record));
}

export const constant =
  <const T>(value: T): Field<T> =>
  () =>
    value;

// Fields that take a value as it was sent, or null

export const jsonText = (...paths: string[]) =>
  firstOf(paths, (value): value is string => typeof value === 'string');
export const filledText = (...paths: string[]) =>
  firstOf(paths, (value): value is string => typeof value === 'string' && value !== '');
export const jsonNumber = (...paths: string[]) =>
  firstOf(paths, (value): value is number => typeof value === 'number');
export const jsonBoolean = (...paths: string[]) =>
  firstOf(paths, (value): value is boolean => typeof value === 'boolean');
export const record = (...paths: string[]): Field<WireRecord | null> => firstOf(paths, isRecord);

/** Reads one of a fixed set of texts; null for any other. */
export function choice<const T extends string>(values: readonly T[], ...paths: string[]): Field<T | null> {
  const known = new Set<unknown>(values);
  return firstOf(paths, (value): value is T => known.has(value));
}

// Lists skip what doesn't fit and keep the order

export const listOf =
  <T>(parser: Parser<T>): Parser<T[]> =>
  (value) =>
    Array.isArray(value) ? value.map((entry) => parser(entry)).filter((entry) => entry !== null) : null;

export const asRecord: Parser<WireRecord> = (value) => (isRecord(value) ? value : null);
export const asText: Parser<string> = (value) => (typeof value === 'string' ? value : null);

/** Reads a list; empty when there is none. */
export function list<T>(path: string, parser: Parser<T>): Field<T[]> {
  const read = inside(path, listOf(parser));
  return (record) => read(record) ?? [];
}

// Missing values

/** Rejects the payload when the field is missing. */
export const need =
  <T>(field: Field<T | null>): Field<NonNullable<T> | Rejected> =>
  (record) =>
    field(record) ?? REJECTED;

/** Omits the field when its value is missing. */
export const maybe =
  <T>(field: Field<T | null>): Field<NonNullable<T> | undefined> =>
  (record) =>
    field(record) ?? undefined;

export const or =
  <T, const D>(field: Field<T | null>, fallback: D): Field<NonNullable<T> | D> =>
  (record) =>
    field(record) ?? fallback;

export const orElse =
  <T, D>(field: Field<T | null>, other: Field<D>): Field<NonNullable<T> | D> =>
  (record) =>
    field(record) ?? other(record);

/** Reads a field's value, or null unless it passes the check. */
export const when =
  <T>(field: Field<T>, passes: (value: T) => boolean): Field<T | null> =>
  (record) => {
    const value = field(record);
    return passes(value) ? value : null;
  };

// Messages

export function shape<F extends Fields>(fields: F): Parser<Shape<F>> {
  const entries = Object.entries(fields);
  return (value) => {
    if (!isRecord(value)) return null;
    const message: Record<string, unknown> = {};
    for (const [name, read] of entries) {
      const field = read(value);
      if (field === REJECTED) return null;
      if (field !== undefined) message[name] = field;
    }
    return message as Shape<F>;
  };
}

/** Reads the fields from a nested record, which is required. */
export function from<F extends Fields>(
  path: string | string[],
  fields: F,
): { [K in keyof F]: Field<ValueOf<F[K]> | Rejected> } {
  const read = record(...[path].flat());
  const within = (field: Field<unknown>) => (outer: WireRecord) => {
    const inner = read(outer);
    return inner ? field(inner) : REJECTED;
  };
  return Object.fromEntries(Object.entries(fields).map(([name, field]) => [name, within(field)])) as never;
}

/** Applies a parser to a nested value; null when it rejects the value. */
export function inside<T>(path: string | string[], parser: Parser<T>): Field<T | null> {
  const read = firstOf([path].flat(), isPresent);
  return (record) => parser(read(record));
}

/** Rejects payloads whose `type` isn't one of these. */
export function only<T>(types: string | readonly string[], parser: Parser<T>): Parser<T> {
  const known = new Set<unknown>([types].flat());
  return (payload) => (isRecord(payload) && known.has(payload.type) ? parser(payload) : null);
}

/** Parses messages of the given types, and keeps their `type`. */
export const message = <const T extends string, F extends Fields>(types: T | readonly T[], fields: F) =>
  only<Flat<{ type: T } & Shape<F>>>(
    types,
    shape({ type: (payload: WireRecord) => payload.type, ...fields }) as Parser<never>,
  );

/** Tries the parsers in order, and returns the first result. */
export const either =
  <P extends Parser<unknown>[]>(...parsers: P): Parser<MessageOf<P[number]>> =>
  (payload) => {
    for (const parse of parsers) {
      const parsed = parse(payload);
      if (parsed !== null) return parsed as MessageOf<P[number]>;
    }
    return null;
  };

/** Transforms a parser's result; returning null rejects the payload. */
export const map =
  <T, R>(parser: Parser<T>, change: (message: T) => R | null): Parser<R> =>
  (payload) => {
    const parsed = parser(payload);
    return parsed === null ? null : change(parsed);
  };

/** Keeps the payload's other fields beside those that the parser reads. */
export const keeping =
  <T extends object>(parser: Parser<T>): Parser<T> =>
  (value) => {
    const parsed = parser(value);
    return parsed === null ? null : { ...(value as object), ...parsed };
  };
