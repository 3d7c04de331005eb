export type Registry<Entry extends { type: string }> = Partial<Record<Entry['type'], Entry>>;

/** Keys entries by their `type`. A later entry of a type replaces an earlier one. */
export const buildRegistry = <Entry extends { type: string }>(entries: readonly Entry[]): Registry<Entry> =>
  Object.fromEntries(entries.map((entry) => [entry.type, entry])) as Registry<Entry>;
