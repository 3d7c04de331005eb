/** An event's property as text: JSON for records and arrays, where that can be written. */
export function formatValue(value: unknown): string {
  if (typeof value !== 'object') return String(value);
  try {
    return JSON.stringify(value);
  } catch {
    return String(value);
  }
}
