import { clock } from '#app/platform';
import type { HighlightDuration, HighlightItem } from './types';

/** A lifetime that starts now. */
export function lasting(seconds: number): HighlightDuration {
  const startedAt = clock().now();
  return { startedAt, expiresAt: startedAt + seconds * 1000 };
}

/** The countdown over a highlight's lifetime; null if it has none. */
export function lifetimeCountdown({ startedAt, expiresAt }: HighlightItem) {
  if (startedAt === undefined || expiresAt === undefined) return null;
  return {
    duration: (expiresAt - startedAt) / 1000,
    durationRemaining: Math.max(0, expiresAt - clock().now()) / 1000,
    endTimeMs: expiresAt,
  };
}
