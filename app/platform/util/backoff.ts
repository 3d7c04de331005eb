export interface BackoffOptions {
  baseMs: number;
  capMs: number;
  /**
   * Adjusts a delay. Attempts count from 1 and continue across resets. By default up to half is cut off at
   * random, so that clients don't all reconnect at once.
   */
  jitter?(waitMs: number, attempt: number): number;
}

export interface Backoff {
  /** How long to wait before the next try. Each wait is twice the one before, up to the cap. */
  next(): number;
  reset(): void;
}

export function createBackoff({
  baseMs,
  capMs,
  jitter = (waitMs) => Math.round(waitMs * (0.5 + Math.random() / 2)),
}: BackoffOptions): Backoff {
  let waitMs = baseMs;
  let attempt = 0;
  return {
    next() {
      const current = waitMs;
      waitMs = Math.min(waitMs * 2, capMs);
      return jitter(current, ++attempt);
    },
    reset() {
      waitMs = baseMs;
    },
  };
}
