import { useEffect, useState } from 'react';
import { clock, scheduleTicks, toPhoneTime } from '#app/platform';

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
