import { clock, useKeyedState, useTicks } from '#app/platform';

export const wholeSecondsUntil = (deadlineMs: number) =>
  Math.max(0, Math.floor((deadlineMs - clock().now()) / 1000));

/**
 * The whole seconds until a deadline, rounded down (`useTimeoutCountdown` rounds up); undefined for a deadline of NaN.
 * Re-renders the caller every `tickMs` until 0, so call it in a leaf.
 */
export function useSecondsLeft(deadlineMs: number, tickMs = 1000): number | undefined {
  const hasDeadline = Number.isFinite(deadlineMs);
  const [seconds, setSeconds] = useKeyedState(
    deadlineMs,
    hasDeadline ? wholeSecondsUntil(deadlineMs) : undefined,
  );
  useTicks(seconds ? tickMs : null, () => setSeconds(wholeSecondsUntil(deadlineMs)));
  return seconds;
}
