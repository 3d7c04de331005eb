/**
 * Shared checks for VAST values. A missing text is no web URL, and an empty list or unreadable
 * duration becomes undefined, so callers can add a fallback with `??`.
 */
export const isWebUrl = (text: string | undefined): text is string => /^https?:\/\//i.test(text ?? '');

export const unlessEmpty = <T>(list: T[]): T[] | undefined => (list.length > 0 ? list : undefined);

/** Reads "HH:MM:SS.mmm" as whole seconds. */
export function parseDurationSeconds(text: string | undefined): number | undefined {
  const parts = text?.split(':').map(Number);
  if (parts?.length !== 3 || !parts.every(Number.isFinite)) return undefined;
  // Each step shifts the total by 60: "00:01:30.5" becomes 0, then 1, then 90.5, which rounds to
  // 91.
  return Math.round(parts.reduce((total, part) => total * 60 + part));
}
