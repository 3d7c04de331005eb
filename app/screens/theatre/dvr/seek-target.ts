import type { DvrContent } from '#app/theatre-session';

/** The earliest position that can be sought, in seconds. */
export const DVR_MIN_SEEK_SECONDS = 1;
/** Within this many seconds of the target, the player counts as having started there by itself. */
export const DVR_NATIVE_SEEK_LANDED_TOLERANCE_S = 5;

/** Where in an archive of this length the offset lies: never in its last second, which may not be there yet. */
export function dvrTargetFor(offsetSeconds: number, durationSeconds: number): number {
  const target = offsetSeconds < 0 ? durationSeconds + offsetSeconds : offsetSeconds;
  const last = Math.max(DVR_MIN_SEEK_SECONDS, durationSeconds - 1);
  return Math.min(Math.max(target, DVR_MIN_SEEK_SECONDS), last);
}

/**
 * Whether the player started at the target. A target near the start proves nothing: every player starts
 * there.
 */
export const dvrNativeSeekLanded = (target: number, position: number): boolean =>
  target > DVR_NATIVE_SEEK_LANDED_TOLERANCE_S &&
  Math.abs(position - target) <= DVR_NATIVE_SEEK_LANDED_TOLERANCE_S;

export const isLoadedDuration = (seconds: number): boolean => Number.isFinite(seconds) && seconds > 0;

/** Whether the player has the archive already, so that a seek is enough. */
export const dvrSeeksLoadedArchive = (
  previous: DvrContent | null,
  next: DvrContent,
  durationSeconds: number,
): boolean => previous?.vodId === next.vodId && isLoadedDuration(durationSeconds);
