import { CombinedGraphQLErrors } from '@apollo/client/errors';

type Path = readonly (string | number)[];

/** A response's errors: the list itself, or the client's error that wraps it. */
export type AnswerErrors = readonly { path?: Path }[] | Error | null | undefined;

const listOf = (errors: AnswerErrors): readonly { path?: Path }[] =>
  CombinedGraphQLErrors.is(errors) ? errors.errors : Array.isArray(errors) ? errors : [];

/**
 * Whether a field failed, rather than being merely empty: true when an error was reported at the path or below it. The
 * path holds field names; positions in lists don't count.
 */
export const hasErroredPath = (errors: AnswerErrors, path: readonly string[]): boolean =>
  listOf(errors).some((error) => {
    const names = error.path?.filter((step) => typeof step === 'string') ?? [];
    return error.path !== undefined && path.every((name, index) => names[index] === name);
  });

export const hasAnyErroredPath = (errors: AnswerErrors, paths: readonly (readonly string[])[]): boolean =>
  paths.some((path) => hasErroredPath(errors, path));

/** The `context` of a list's query. What fails inside an entry then costs neither the list nor its next page. */
export const ALLOWS_FAILED_ENTRIES = { allowsFailedEntries: true } as const;

/** The same, for a query that can also do without some fields. They are given by their paths, such as "user.videos". */
export const allowsFailedFields = (...fields: string[]) => ({
  ...ALLOWS_FAILED_ENTRIES,
  dispensableFields: fields.map((field) => field.split('.')),
});

/**
 * Like `ALLOWS_FAILED_ENTRIES`, for a list whose entries would say something false without these fields. If one of them fails,
 * the query has failed.
 */
export const allowsFailedEntriesBut = (...neededFields: string[]) => ({
  ...ALLOWS_FAILED_ENTRIES,
  neededFields,
});

export const isInListEntry = ({ path }: { path?: Path }): boolean =>
  path?.some((step) => typeof step === 'number') ?? false;

// The errors that came with each data object, for as long as the data is referenced.
const errorsOfData = new WeakMap<object, readonly { path?: Path }[]>();

export function rememberErrors(data: object, errors: readonly { path?: Path }[]): void {
  errorsOfData.set(data, errors);
}

/** The list entry that failed: an empty one, or an edge whose node is empty. */
function failedEntryOf(data: unknown, path: Path): { list: unknown[]; index: number } | null {
  let failed: { list: unknown[]; index: number } | null = null;
  let value = data;
  for (const [depth, step] of path.entries()) {
    if (typeof value !== 'object' || value === null) break;
    const next = (value as Record<string | number, unknown>)[step];
    if (Array.isArray(value) && typeof step === 'number') {
      const node = path[depth + 1] === 'node' && (next as { node?: unknown } | null)?.node;
      failed = next == null || node === null ? { list: value, index: step } : null;
    }
    value = next;
  }
  return failed;
}

function withoutEntries(value: unknown, gone: ReadonlyMap<unknown, ReadonlySet<number>>): unknown {
  if (Array.isArray(value)) {
    const indexes = gone.get(value);
    return value.filter((_, index) => !indexes?.has(index)).map((entry) => withoutEntries(entry, gone));
  }
  if (typeof value !== 'object' || value === null) return value;
  return Object.fromEntries(
    Object.entries(value).map(([name, field]) => [name, withoutEntries(field, gone)]),
  );
}

/** An error's path after those entries have gone. For an error in one of them, it ends at the entry's place. */
function pathWithout(data: unknown, path: Path, gone: ReadonlyMap<unknown, ReadonlySet<number>>): Path {
  const left: (string | number)[] = [];
  let value = data;
  for (const step of path) {
    const indexes = gone.get(value) ?? new Set();
    left.push(typeof step === 'number' ? step - [...indexes].filter((index) => index < step).length : step);
    if (indexes.has(step as number)) break;
    value = (value as Record<string | number, unknown> | null)?.[step];
  }
  return left;
}

/**
 * Removes the list entries that are null because they failed: components expect none. The paths of the returned errors fit the
 * returned data. An edge whose node failed stays, since it holds the place of the next page.
 */
export function withoutEmptyEntries<T extends object, E extends { path?: Path }>(
  data: T,
  errors: readonly E[],
) {
  const gone = new Map<unknown, Set<number>>();
  for (const { path = [] } of errors) {
    let value: unknown = data;
    for (const step of path) {
      if (value == null) break;
      const next = (value as Record<string | number, unknown>)[step];
      if (Array.isArray(value) && typeof step === 'number' && next === null)
        gone.set(value, (gone.get(value) ?? new Set()).add(step));
      value = next;
    }
  }
  if (gone.size === 0) return { data, errors };
  return {
    data: withoutEntries(data, gone) as T,
    errors: errors.map((error) =>
      error.path ? { ...error, path: pathWithout(data, error.path, gone) } : error,
    ),
  };
}

/**
 * Removes the list entries that failed from a page's data. Pass `errors` for data read from the cache; for
 * data straight from the network, as in `fetchMore`, the client already knows them.
 */
export function withoutErroredPaths<T>(data: T, errors?: AnswerErrors): T {
  if (typeof data !== 'object' || data === null) return data;
  const gone = new Map<unknown, Set<number>>();
  for (const { path } of errors ? listOf(errors) : (errorsOfData.get(data) ?? [])) {
    const entry = path && failedEntryOf(data, path);
    if (!entry) continue;
    gone.set(entry.list, (gone.get(entry.list) ?? new Set()).add(entry.index));
  }
  return gone.size > 0 ? (withoutEntries(data, gone) as T) : data;
}
