import { clock } from '#app/platform';

export interface PlayTimer {
  run(): void;
  /** Pauses the timer, and keeps the time that has run so far. */
  pause(): void;
}

/** A timer that counts only while it runs, and calls `onDone` once. It starts paused. */
export function createPlayTimer(durationMs: number, onDone: () => void): PlayTimer {
  let remainingMs = durationMs;
  let isDone = false;
  let stop: (() => void) | undefined;
  return {
    run() {
      if (stop || isDone) return;
      const startedAt = clock().monotonic();
      const timer = clock().setTimeout(() => {
        isDone = true;
        onDone();
      }, remainingMs);
      stop = () => {
        clock().clearTimeout(timer);
        remainingMs = Math.max(0, remainingMs - (clock().monotonic() - startedAt));
      };
    },
    pause() {
      stop?.();
      stop = undefined;
    },
  };
}
