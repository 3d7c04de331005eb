/** When the first of the items expires; null if none ever does. */
export function earliestExpiry(items: readonly { expiresAt?: number | null }[]): number | null {
  const times = items.flatMap(({ expiresAt }) => expiresAt ?? []);
  return times.length > 0 ? Math.min(...times) : null;
}
