import { createPort } from '../port';

export type TimerHandle = unknown;

/** Time and timers in one piece, so that whatever waits can be tested without waiting. */
export interface Clock {
  /** The current time in epoch milliseconds. */
  now(): number;
  /** A time in milliseconds that never runs backwards, for measuring durations. */
  monotonic(): number;
  setTimeout(run: () => void, ms: number): TimerHandle;
  clearTimeout(handle: TimerHandle): void;
  setInterval(run: () => void, ms: number): TimerHandle;
  clearInterval(handle: TimerHandle): void;
  requestFrame(run: (time: number) => void): TimerHandle;
  cancelFrame(handle: TimerHandle): void;
}

// The globals are looked up at each call: test runners and debuggers replace them.
export const systemClock: Clock = {
  now: () => Date.now(),
  monotonic: () => performance.now(),
  setTimeout: (run, ms) => setTimeout(run, ms),
  clearTimeout: (handle) => clearTimeout(handle as ReturnType<typeof setTimeout>),
  setInterval: (run, ms) => setInterval(run, ms),
  clearInterval: (handle) => clearInterval(handle as ReturnType<typeof setInterval>),
  requestFrame: (run) => requestAnimationFrame(run),
  cancelFrame: (handle) => cancelAnimationFrame(handle as number),
};

export const clock = createPort<Clock>(systemClock);
