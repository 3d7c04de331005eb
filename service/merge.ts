/** Merges tables that several owners add to. Throws when two claim one name: the later would win unnoticed. */
export function mergeUnique<Value>(
  what: string,
  tables: readonly (Record<string, Value> | undefined)[],
): Map<string, Value> {
  const merged = new Map<string, Value>();
  for (const [name, value] of tables.flatMap((table) => Object.entries(table ?? {}))) {
    if (merged.has(name)) throw new Error(`The ${what} "${name}" is declared twice`);
    merged.set(name, value);
  }
  return merged;
}
