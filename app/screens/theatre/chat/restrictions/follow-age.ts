import { useState } from 'react';
import type { Countdown } from '#app/components';
import { clock, useDeadline, useKeyedState, useTicks } from '#app/platform';
import type { FollowSecondsRemaining } from './room-modes';

const TICK_MS = 1000;
/** Re-check slightly late, so that the required time has certainly passed. */
const RECHECK_MARGIN_MS = 100;

/** The seconds until a follow is old enough. A follow dated in the future counts as made now. */
export function computeFollowSecondsRemaining(
  followedAtMs: number | null,
  minimumMinutes: number | null,
  nowMs: number,
): FollowSecondsRemaining {
  if (followedAtMs === null) return null;
  const followedMs = Math.max(0, nowMs - followedAtMs);
  return Math.max(0, Math.ceil(((minimumMinutes ?? 0) * 60_000 - followedMs) / 1000));
}

/** The follow wait for gating: re-renders only once the viewer has followed long enough. */
export function useFollowAgeGateSeconds(
  followedAtMs: number | null,
  minimumMinutes: number | null,
): FollowSecondsRemaining {
  // Read the clock again for a new follow or minimum: an old reading would make the wait longer than it is.
  const [now, setNow] = useKeyedState([followedAtMs, minimumMinutes], clock().now());
  const remaining = computeFollowSecondsRemaining(followedAtMs, minimumMinutes, now);
  const opensAt = remaining ? now + remaining * 1000 + RECHECK_MARGIN_MS : null;
  useDeadline(opensAt, () => setNow(clock().now()));
  return remaining;
}

/** The follow wait for display: ticks every second. */
export function useFollowSecondsRemaining(
  followedAtMs: number | null,
  minimumMinutes: number | null,
): Countdown<FollowSecondsRemaining> {
  const [now, setNow] = useState(() => clock().now());
  const secondsRemaining = computeFollowSecondsRemaining(followedAtMs, minimumMinutes, now);
  const isCounting = (secondsRemaining ?? 0) > 0;
  const [hasStarted, setStarted] = useState(isCounting);
  if (isCounting && !hasStarted) setStarted(true);
  if (secondsRemaining === null && hasStarted) setStarted(false);
  useTicks(isCounting ? TICK_MS : null, () => setNow(clock().now()));
  return { secondsRemaining, elapsed: hasStarted && secondsRemaining === 0 };
}
