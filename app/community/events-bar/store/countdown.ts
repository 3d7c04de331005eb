export interface EventsBarCountdown {
  /** When the countdown starts, in epoch milliseconds: in the future while the entry is being announced. */
  startTimeMs: number;
  durationMs: number;
}

export const remainingMs = ({ startTimeMs, durationMs }: EventsBarCountdown, nowMs: number): number =>
  Math.max(0, startTimeMs + durationMs - nowMs);

/** The share of a countdown that is left, from 1 to 0. Without a duration it stays 1. */
export const remainingFraction = (countdown: EventsBarCountdown | null, nowMs: number): number =>
  countdown && countdown.durationMs > 0
    ? Math.min(1, remainingMs(countdown, nowMs) / countdown.durationMs)
    : 1;
