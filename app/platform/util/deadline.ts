import { clock, lifecycle, type TimerHandle } from '../ports';

/** Timers count in 32 bits; a longer delay would fire at once. */
const MAX_DELAY_MS = 2 ** 31 - 1;

/**
 * Calls `onDue` once when the clock reaches `atMs` (epoch milliseconds): never earlier, and never synchronously.
 * Timers stall in the background, so it re-arms when the app returns. Returns a function that cancels it.
 */
export function scheduleDeadline(atMs: number, onDue: () => void): () => void {
  let timer: TimerHandle;
  const remainingMs = () => atMs - clock().now();

  function arm() {
    timer = clock().setTimeout(fire, Math.min(MAX_DELAY_MS, Math.max(0, remainingMs())));
  }
  function fire() {
    if (remainingMs() > 0) return arm();
    subscription.remove();
    onDue();
  }

  const subscription = lifecycle().subscribe((state) => {
    if (state === 'background') return;
    clock().clearTimeout(timer);
    arm();
  });
  arm();

  return () => {
    subscription.remove();
    clock().clearTimeout(timer);
  };
}
