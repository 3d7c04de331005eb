import { clock } from '#app/platform';

/** In a faster chat the oldest waiting lines are skipped, so that the overlay stays close to live. */
export const MAX_QUEUED_LINES = 6;
const ARRIVAL_WINDOW_MS = 10_000;
export const RELEASE_INTERVAL_MS = { least: 500, most: 1500 };

/** Releases lines one at a time: as fast as they have been arriving, within a readable range. */
export function createPacer<Line>(show: (line: Line) => void) {
  let queue: Line[] = [];
  const arrivals: number[] = [];
  let timer: unknown = null;
  let isPaused = false;

  function interval(): number {
    const { least, most } = RELEASE_INTERVAL_MS;
    return Math.max(least, Math.min(most, ARRIVAL_WINDOW_MS / arrivals.length));
  }

  function cancel(): void {
    if (timer !== null) clock().clearTimeout(timer);
    timer = null;
  }

  function release(): void {
    cancel();
    const line = isPaused ? undefined : queue.shift();
    if (line === undefined) return;
    show(line);
    timer = clock().setTimeout(release, interval());
  }

  return {
    /** The viewer's own line shows at once, and drops the lines that waited before it. */
    offer(line: Line, isOwn: boolean): void {
      const now = clock().now();
      arrivals.push(now);
      while ((arrivals[0] ?? now) < now - ARRIVAL_WINDOW_MS) arrivals.shift();
      queue = isOwn ? [line] : [...queue.slice(1 - MAX_QUEUED_LINES), line];
      if (isOwn || timer === null) release();
    },
    setPaused(paused: boolean): void {
      isPaused = paused;
      if (paused) cancel();
      else if (timer === null) release();
    },
  };
}
