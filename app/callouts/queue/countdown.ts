import { useEffect, useRef } from 'react';
import { clock, useLatestRef } from '#app/platform';

/** The time for which a countdown has been visible. The caller supplies the clock, in milliseconds. */
export interface CountdownBank {
  startRun(now: number): void;
  endRun(now: number): void;
  elapsedMsAt(now: number): number;
  timeoutFired(): boolean;
  markTimeoutFired(): void;
  resetTiming(): void;
}

export function createCountdownBank(): CountdownBank {
  let bankedMs = 0;
  let runStart: number | null = null;
  let hasFired = false;
  const elapsedMsAt = (now: number) => bankedMs + (runStart === null ? 0 : Math.max(now - runStart, 0));
  return {
    elapsedMsAt,
    startRun(now) {
      runStart ??= now;
    },
    endRun(now) {
      bankedMs = elapsedMsAt(now);
      runStart = null;
    },
    timeoutFired: () => hasFired,
    markTimeoutFired() {
      hasFired = true;
    },
    resetTiming() {
      bankedMs = 0;
      runStart = null;
      hasFired = false;
    },
  };
}

export const remainingMsOf = (bank: CountdownBank, durationSeconds: number): number =>
  Math.max(durationSeconds * 1000 - bank.elapsedMsAt(clock().monotonic()), 0);

interface CountdownOptions {
  visible: boolean;
  onTimeout(): void;
  /** The time counted so far. It outlives the component, so that a remount continues the countdown. */
  banked: CountdownBank;
}

/** Calls `onTimeout` once, after the duration has passed while visible. A new duration starts over. */
export function usePausableCountdown(
  durationSeconds: number,
  { visible, onTimeout, banked }: CountdownOptions,
): void {
  const latestOnTimeout = useLatestRef(onTimeout);
  const lastDuration = useRef(durationSeconds);
  useEffect(() => {
    if (lastDuration.current !== durationSeconds) banked.resetTiming();
    lastDuration.current = durationSeconds;
    if (!visible || banked.timeoutFired()) return;
    const timer = clock().setTimeout(
      () => {
        banked.markTimeoutFired();
        latestOnTimeout.current();
      },
      remainingMsOf(banked, durationSeconds),
    );
    banked.startRun(clock().monotonic());
    return () => {
      clock().clearTimeout(timer);
      banked.endRun(clock().monotonic());
    };
  }, [durationSeconds, visible, banked, latestOnTimeout]);
}
