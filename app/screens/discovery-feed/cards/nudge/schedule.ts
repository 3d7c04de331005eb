/*
 * Works out from the elapsed time whether the nudge shows, and sets one timer at a time for the
 * next change. It first shows after 10 s, then for 5 s out of every 35 s.
 */
import { useEffect, useRef, useState } from 'react';
import { clock } from '#app/platform';

const INITIAL_DELAY_MS = 10_000;
const SHOW_DURATION_MS = 5000;
const HIDE_INTERVAL_MS = 30_000;
const CYCLE_MS = SHOW_DURATION_MS + HIDE_INTERVAL_MS;

/**
 * At 47 000 ms the phase is 37 000 % 35 000 = 2000, so the nudge shows. The result is meaningful
 * only once the initial delay has passed.
 */
const phaseOf = (elapsedMs: number) => (elapsedMs - INITIAL_DELAY_MS) % CYCLE_MS;

const isNudgeVisible = (elapsedMs: number): boolean =>
  elapsedMs >= INITIAL_DELAY_MS && phaseOf(elapsedMs) < SHOW_DURATION_MS;

/**
 * At 4000 ms it returns 6000; at 12 000 (phase 2000) 3000 until hiding; at 20 000 (phase 10 000)
 * 25 000 until the next show.
 */
function msUntilNextTransition(elapsedMs: number): number {
  if (elapsedMs < INITIAL_DELAY_MS) return INITIAL_DELAY_MS - elapsedMs;
  return (isNudgeVisible(elapsedMs) ? SHOW_DURATION_MS : CYCLE_MS) - phaseOf(elapsedMs);
}

/** Whether the nudge shows now. The schedule advances only while `shouldShow` is true. */
export function useNudgeSchedule(shouldShow: boolean): boolean {
  const [isVisible, setVisible] = useState(false);
  // A ref, so the count survives pauses and changing it causes no render.
  const elapsed = useRef(0);
  useEffect(() => {
    if (!shouldShow) return;
    let scheduledAt: number;
    let timer = schedule();
    function schedule() {
      setVisible(isNudgeVisible(elapsed.current));
      scheduledAt = clock().monotonic();
      const delay = msUntilNextTransition(elapsed.current);
      return clock().setTimeout(() => {
        // Adds the planned delay and not the measured one, so the count lands exactly on the
        // boundary.
        elapsed.current += delay;
        timer = schedule();
      }, delay);
    }
    // Adds the part of the current wait that has passed, so a pause resumes where it stopped.
    return () => {
      clock().clearTimeout(timer);
      elapsed.current += clock().monotonic() - scheduledAt;
    };
  }, [shouldShow]);
  // Hides at once on a pause, when the state may still be true.
  return shouldShow && isVisible;
}
