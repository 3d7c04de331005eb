import { useState } from 'react';
import { clock, useTicks } from '#app/platform';

export interface Countdown<Seconds = number> {
  secondsRemaining: Seconds;
  /** True when a countdown ran and has finished. */
  elapsed: boolean;
}

const TICK_MS = 1000;
const COARSE_TICK_MS = 60_000;

export const secondsUntil = (timeMs: number | null): number =>
  timeMs === null ? 0 : Math.max(0, Math.ceil((timeMs - clock().now()) / 1000));

/** Counts down to a time. Above `coarseAboveSeconds` it ticks once a minute, to save renders. */
export function useTimeoutCountdown(
  expiresAtMs: number | null,
  { coarseAboveSeconds = 0 }: { coarseAboveSeconds?: number } = {},
): Countdown {
  const [held, setHeld] = useState(() => {
    const secondsRemaining = secondsUntil(expiresAtMs);
    return { expiresAtMs, secondsRemaining, hasRun: secondsRemaining > 0 };
  });
  let current = held;
  if (held.expiresAtMs !== expiresAtMs) {
    const secondsRemaining = secondsUntil(expiresAtMs);
    const hasRun = expiresAtMs !== null && (secondsRemaining > 0 || held.hasRun);
    current = { expiresAtMs, secondsRemaining, hasRun };
    setHeld(current);
  }
  const { secondsRemaining, hasRun } = current;
  const isRunning = secondsRemaining > 0;
  const isCoarse = coarseAboveSeconds > 0 && secondsRemaining > coarseAboveSeconds;
  const tickMs = isCoarse ? COARSE_TICK_MS : TICK_MS;
  useTicks(isRunning ? tickMs : null, () =>
    setHeld((last) => ({ ...last, secondsRemaining: secondsUntil(expiresAtMs) })),
  );
  return { secondsRemaining, elapsed: hasRun && secondsRemaining === 0 };
}
