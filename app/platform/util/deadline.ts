import { clock, lifecycle, type TimerHandle } from '../ports';

/** Timers count in 32 bits; a longer delay would fire at once. */
const MAX_DELAY_MS = 2 ** 31 - 1;
/** A last check without an answer ends after this long. */
const LAST_CHECK_MS = 10_000;

/**
 * Calls `onDue` once when the clock reaches `atMs` (epoch milliseconds): never earlier, and never synchronously.
 * Timers stall in the background, so it re-arms when the app returns. Returns a function that cancels it.
 *
 * A phone that wakes late may have slept through what it waited for. To say "timed out" only when that is true, pass a
 * `lastCheck`: `onDue` runs after it, unless the check cancels the deadline.
 */
export function scheduleDeadline(
  atMs: number,
  onDue: () => void,
  lastCheck?: () => Promise<unknown>,
): () => void {
  let timer: TimerHandle;
  let isCancelled = false;
  const remainingMs = () => atMs - clock().now();

  function arm() {
    timer = clock().setTimeout(fire, Math.min(MAX_DELAY_MS, Math.max(0, remainingMs())));
  }
  function fire() {
    if (remainingMs() > 0) return arm();
    subscription.remove();
    if (!lastCheck) return onDue();
    const end = () => {
      if (isCancelled) return;
      cancel();
      onDue();
    };
    timer = clock().setTimeout(end, LAST_CHECK_MS);
    lastCheck().then(end, end);
  }

  function cancel(): void {
    isCancelled = true;
    subscription.remove();
    clock().clearTimeout(timer);
  }

  const subscription = lifecycle().subscribe((state) => {
    if (state === 'background') return;
    clock().clearTimeout(timer);
    arm();
  });
  arm();

  return cancel;
}
