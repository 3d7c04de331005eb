import { useEffect, useLayoutEffect, useRef } from 'react';
import { useSecondsLeft, wholeSecondsUntil } from '#app/components';
import { clock, type TimerHandle, useKeyedState } from '#app/platform';

// The spoken time is rounded to minutes, so its wording changes at 30 s plus whole minutes.
const SPOKEN_ANCHOR_MS = 30_000;
const SPOKEN_PERIOD_MS = 60_000;
const SPOKEN_MARGIN_MS = 32;

const secondsUntil = (deadlineMs: number) =>
  Number.isNaN(deadlineMs) ? undefined : wholeSecondsUntil(deadlineMs);

function useSpokenSecondsLeft(deadlineMs: number): number | undefined {
  const [seconds, setSeconds] = useKeyedState(deadlineMs, secondsUntil(deadlineMs));
  useEffect(() => {
    if (Number.isNaN(deadlineMs)) return;
    let timer: TimerHandle;
    function scheduleRefresh(): void {
      const leftMs = Math.max(0, deadlineMs - clock().now());
      const waitMs = leftMs <= SPOKEN_ANCHOR_MS ? leftMs : (leftMs - SPOKEN_ANCHOR_MS) % SPOKEN_PERIOD_MS;
      timer = clock().setTimeout(() => {
        const left = wholeSecondsUntil(deadlineMs);
        setSeconds(left);
        if (left > 0) scheduleRefresh();
      }, waitMs + SPOKEN_MARGIN_MS);
    }
    scheduleRefresh();
    return () => clock().clearTimeout(timer);
  }, [deadlineMs, setSeconds]);
  return seconds;
}

/** Wraps a countdown hook so that it can be frozen: it then has no timer, and keeps the number it last gave. */
const freezable = (useRunning: (deadlineMs: number) => number | undefined) =>
  function useFreezableCountdown(expiresAt: string | undefined, frozen = false): number | undefined {
    const deadlineMs = Date.parse(expiresAt ?? '');
    const running = useRunning(frozen ? Number.NaN : deadlineMs);
    const shown = useRef<number>(undefined);
    const seconds = frozen ? (shown.current ?? secondsUntil(deadlineMs)) : running;
    useLayoutEffect(() => {
      shown.current = seconds;
    });
    return seconds;
  };

/** The seconds left, or undefined without a valid expiry. Re-renders the caller once a second. */
export const useTrovikCountdown = freezable(useSecondsLeft);

/** The seconds left, updated only when their wording in minutes can change. */
export const useTrovikSpokenCountdown = freezable(useSpokenSecondsLeft);
