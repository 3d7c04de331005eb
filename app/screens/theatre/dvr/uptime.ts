import { useCallback, useEffect, useLayoutEffect, useRef, useState } from 'react';
import { clock, scheduleTicks, toPhoneTime, useLatestRef } from '#app/platform';
import { useTheatreSelector } from '#app/theatre-session';

/** Whole seconds since the stream began; null when that isn't known. */
export function streamAgeSeconds(createdAt: string | null | undefined): number | null {
  const start = Date.parse(createdAt ?? '');
  return Number.isNaN(start) ? null : Math.max(0, Math.floor((clock().now() - toPhoneTime(start)) / 1000));
}

/** Like `streamAgeSeconds`, but updates while ticking. */
export function useUptimeSeconds(createdAt: string | null | undefined, isTicking: boolean): number | null {
  const [uptime, setUptime] = useState(() => streamAgeSeconds(createdAt));
  useEffect(() => {
    if (!createdAt || !isTicking) return;
    const tick = () => setUptime(streamAgeSeconds(createdAt));
    tick();
    return scheduleTicks(1000, tick);
  }, [createdAt, isTicking]);
  return uptime;
}

/**
 * Returns a function that tells how old the stream was at its live picture: that stands still while the viewer has paused,
 * though the stream goes on.
 */
export function useLivePictureAge(createdAt: string | null | undefined): () => number | null {
  const isPausedLive = useTheatreSelector((state) => !state.isPlaying && state.dvrContent === null);
  const pausedAge = useRef<number | null>(null);
  useLayoutEffect(() => {
    pausedAge.current = isPausedLive ? streamAgeSeconds(createdAt) : null;
  }, [isPausedLive, createdAt]);
  const latest = useLatestRef(createdAt);
  return useCallback(() => pausedAge.current ?? streamAgeSeconds(latest.current), [latest]);
}
