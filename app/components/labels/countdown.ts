import { useEffect, useRef, useState } from 'react';
import { cancelAnimation, Easing, ReduceMotion, useSharedValue, withTiming } from 'react-native-reanimated';
import { clock, useLatestRef } from '#app/platform';

const TARGET = 0;
const ANNOUNCE_MS = 500;

interface CountdownOptions {
  /** The starting value, in per cent. Changing it restarts the countdown. */
  value: number;
  durationMs: number;
  paused: boolean;
  onEnd?: () => void;
}

/** Drains a value to zero over `durationMs`, not counting the time spent paused. */
export function useCountdown({ value, durationMs, paused, onEnd }: CountdownOptions) {
  const percent = useSharedValue(value);
  /** The value announced to screen readers. */
  const [announced, setAnnounced] = useState(value);
  const run = useRef({ start: Number.NaN, remaining: 0, hasEnded: false });
  const latestOnEnd = useLatestRef(onEnd);

  useEffect(() => {
    if (run.current.start !== value) {
      run.current = { start: value, remaining: durationMs, hasEnded: false };
      setAnnounced(value);
    }
    const state = run.current;
    if (paused || state.hasEnded) return;

    const { remaining } = state;
    const startedAt = clock().monotonic();
    const left = () => Math.max(0, remaining - (clock().monotonic() - startedAt));
    const valueAt = (ms: number) => {
      // The new duration may be shorter than the time that was left.
      const done = durationMs > 0 ? Math.max(0, 1 - ms / durationMs) : 1;
      return value + (TARGET - value) * done;
    };

    percent.set(valueAt(remaining));
    percent.set(
      // Ignores reduced motion: the movement conveys the remaining time.
      withTiming(TARGET, { duration: remaining, easing: Easing.linear, reduceMotion: ReduceMotion.Never }),
    );
    const ticker = clock().setInterval(() => setAnnounced(valueAt(left())), ANNOUNCE_MS);
    const end = clock().setTimeout(() => {
      clock().clearInterval(ticker);
      state.hasEnded = true;
      setAnnounced(TARGET);
      latestOnEnd.current?.();
    }, remaining);
    return () => {
      clock().clearTimeout(end);
      clock().clearInterval(ticker);
      cancelAnimation(percent);
      state.remaining = left();
    };
  }, [value, durationMs, paused, percent, latestOnEnd]);

  return { percent, announced };
}
