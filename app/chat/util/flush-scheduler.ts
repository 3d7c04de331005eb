import { clock } from '#app/platform';

export type ScheduleFlush = (flush: () => void) => void;

export interface FlushSchedulerOptions {
  /** Runs the callback once after the delay. */
  setTimer?(run: () => void, ms: number): void;
}

/**
 * Runs the latest request once per period; earlier ones of the period never run. So one scheduler serves one store.
 */
export function createThrottledFlushScheduler(
  delayMs = 200,
  { setTimer = (run, ms) => void clock().setTimeout(run, ms) }: FlushSchedulerOptions = {},
): ScheduleFlush {
  let latest: (() => void) | null = null;
  return (flush) => {
    const isArmed = latest !== null;
    latest = flush;
    if (isArmed) return;
    setTimer(() => {
      const run = latest;
      // Cleared first, so that a flush may schedule the next one, or throw.
      latest = null;
      run?.();
    }, delayMs);
  };
}
