/** How much of a video the viewer has watched, from 0 to 1. Null when the position or the length is unknown. */
export function resumeFraction(
  positionSeconds: number | null | undefined,
  lengthSeconds: number | null | undefined,
): number | null {
  if (positionSeconds == null || !lengthSeconds) return null;
  return Math.min(1, Math.max(0, positionSeconds / lengthSeconds));
}
