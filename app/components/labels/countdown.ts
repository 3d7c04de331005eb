import { useEffect, useRef, useState } from 'react';
import { cancelAnimation, Easing, ReduceMotion, useSharedValue, withTiming } from 'react-native-reanimated';
import { clock, useLatestRef } from '#app/platform';

const TARGET = 0;
const ANNOUNCE_MS = 500;

interface CountdownOptions {
  /** Where it starts, in per cent. Another value starts it anew. */
  value: number;
  durationMs: number;
  paused: boolean;
  onEnd?: () => void;
}

/** Drains a value to nothing in a given time of running, however often it is paused. */
export function useCountdown({ value, durationMs, paused, onEnd }: CountdownOptions) {
  const percent = useSharedValue(value);
  /** For who hears the bar in place of seeing it. */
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
      // The whole time can have become shorter than what was left of it.
      const done = durationMs > 0 ? Math.max(0, 1 - ms / durationMs) : 1;
      return value + (TARGET - value) * done;
    };

    percent.set(valueAt(remaining));
    percent.set(
      // It tells the time, so it moves whatever the viewer thinks of motion.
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
