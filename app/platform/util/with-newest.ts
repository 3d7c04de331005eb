/**
 * The record with an entry as its newest, and without the oldest ones beyond `max`. JavaScript orders keys that are whole
 * numbers by size: of those, the lowest goes first, however new its entry.
 */
export function withNewest<Value>(
  record: Readonly<Record<string, Value>>,
  key: string,
  value: Value,
  max: number,
): Record<string, Value> {
  const others = Object.entries(record).filter(([other]) => other !== key);
  return { ...Object.fromEntries(others.slice(Math.max(0, others.length - max + 1))), [key]: value };
}
