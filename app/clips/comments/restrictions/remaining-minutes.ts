import { useLayoutEffect, useState } from 'react';
import { clock, scheduleTicks, useLatestRef } from '#app/platform';
import { type CommentEligibility, remainingFollowMinutes } from '../model';

const TICK_MS = 1_000;

/** Counts down the minutes that the viewer must still follow, and calls `onElapsed` once at 0. */
export function useRemainingFollowMinutes(
  eligibility: CommentEligibility | null,
  onElapsed: () => void,
): number {
  const rule = eligibility?.kind === 'follow-duration-required' ? eligibility : null;
  const isActive = rule !== null;
  const { followedAtMs = null, requiredMinutes = 0 } = rule ?? {};
  const [nowMs, setNowMs] = useState(() => clock().now());
  const latestOnElapsed = useLatestRef(onElapsed);

  // A layout effect, so that a dialog that opens late doesn't paint the minutes of an old reading.
  useLayoutEffect(() => {
    if (!isActive) return;
    const tick = () => {
      const now = clock().now();
      if (remainingFollowMinutes(followedAtMs, requiredMinutes, now) > 0) return setNowMs(now);
      stop();
      latestOnElapsed.current();
    };
    const stop = scheduleTicks(TICK_MS, tick);
    tick();
    return stop;
  }, [isActive, followedAtMs, requiredMinutes, latestOnElapsed]);

  return remainingFollowMinutes(followedAtMs, requiredMinutes, nowMs);
}
