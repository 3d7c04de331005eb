import { clock } from '#app/platform';

export interface EventsBarCountdown {
  /** When the countdown starts, in epoch milliseconds: in the future while the entry is being announced. */
  startTimeMs: number;
  durationMs: number;
}

/** The times of an entry that leaves after some seconds, however long it waits for its announcement. */
export function leavesIn(seconds: number) {
  const startTimeMs = clock().now();
  const durationMs = seconds * 1000;
  return { countdown: { startTimeMs, durationMs }, expiresAt: startTimeMs + durationMs };
}

export const remainingMs = ({ startTimeMs, durationMs }: EventsBarCountdown, nowMs: number): number =>
  Math.max(0, startTimeMs + durationMs - nowMs);

/** The share of a countdown that is left, from 1 to 0. Without a duration it stays 1. */
export const remainingFraction = (countdown: EventsBarCountdown | null, nowMs: number): number =>
  countdown && countdown.durationMs > 0
    ? Math.min(1, remainingMs(countdown, nowMs) / countdown.durationMs)
    : 1;
