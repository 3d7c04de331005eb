import { useEffect } from 'react';
import { clock } from '#app/platform';

/** Calls `onTick` each second until `totalSeconds` have passed. A change of any argument restarts the count. */
export function useAdCountdown(
  totalSeconds: number,
  running: boolean,
  onTick: (elapsedSeconds: number) => void,
): void {
  useEffect(() => {
    if (!running) return;
    let remaining = totalSeconds;
    const timer = clock().setInterval(() => {
      remaining = Math.max(0, remaining - 1);
      onTick(totalSeconds - remaining);
      if (remaining === 0) clock().clearInterval(timer);
    }, 1000);
    return () => clock().clearInterval(timer);
  }, [totalSeconds, running, onTick]);
}
