export const QUICK_CHEER_TAP_AMOUNTS_MAX_CHARS = 1024;

/** The amounts as a JSON array, cut from the end until it fits. */
export function encodeQuickCheerTapAmounts(
  amounts: readonly number[],
  maxChars = QUICK_CHEER_TAP_AMOUNTS_MAX_CHARS,
): string {
  const kept = [...amounts];
  while (kept.length > 0 && JSON.stringify(kept).length > maxChars) kept.pop();
  return JSON.stringify(kept);
}
