import { useEffect, useRef, useState } from 'react';
import { clock, useInterval } from '#app/platform';

/**
 * Counts a card's playing time. `remainingSec` is null until the last `durationSec` seconds of the allowance,
 * so the caller re-renders only during those.
 */
export function useWatchTimerCountdown(playing: boolean, allowanceSec: number, durationSec: number) {
  const [remainingSec, setRemaining] = useState<number | null>(null);
  const waitedMs = useRef(0);
  const hasStarted = remainingSec !== null;

  useEffect(() => {
    if (!playing || hasStarted) return;
    const startedAt = clock().monotonic();
    const waitMs = Math.max(0, (allowanceSec - durationSec) * 1000 - waitedMs.current);
    const timer = clock().setTimeout(() => setRemaining(durationSec), waitMs);
    return () => {
      clock().clearTimeout(timer);
      waitedMs.current += clock().monotonic() - startedAt;
    };
  }, [playing, hasStarted, allowanceSec, durationSec]);

  useInterval(playing && hasStarted ? 1000 : null, () =>
    setRemaining((seconds) => Math.max(0, (seconds ?? 0) - 1)),
  );

  return { remainingSec, isTimedOut: remainingSec === 0 };
}
