import { clock, runAt, type TimerHandle } from '../ports';

/** A last check without an answer ends after this long. */
const LAST_CHECK_MS = 10_000;

/**
 * Calls `onDue` once when the clock reaches `atMs` (epoch milliseconds): never earlier, and never synchronously. Returns
 * a function that cancels it.
 *
 * A phone that wakes late may have slept through what it waited for. To say "timed out" only when that is true, pass a
 * `lastCheck`: `onDue` runs after it, unless the check cancels the deadline.
 */
export function scheduleDeadline(
  atMs: number,
  onDue: () => void,
  lastCheck?: () => Promise<unknown>,
): () => void {
  if (!lastCheck) return runAt(atMs, onDue);
  let timer: TimerHandle;
  let isOver = false;
  function cancel(): void {
    isOver = true;
    cancelWait();
    clock().clearTimeout(timer);
  }
  function end(): void {
    if (isOver) return;
    cancel();
    onDue();
  }
  const cancelWait = runAt(atMs, () => {
    timer = clock().setTimeout(end, LAST_CHECK_MS);
    lastCheck().then(end, end);
  });
  return cancel;
}
