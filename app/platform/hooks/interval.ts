import { useEffect, useState } from 'react';
import { clock } from '../ports';
import { scheduleTicks } from '../util';
import { useLatestRef } from './latest-ref';

/**
 * Calls the latest `onTick` every `intervalMs`, also in the background; null stops it. Only a new `intervalMs` restarts the
 * timer. What only the viewer sees takes `useTicks`.
 */
export function useInterval(intervalMs: number | null, onTick: () => void): void {
  const latestOnTick = useLatestRef(onTick);
  useEffect(() => {
    if (intervalMs === null) return;
    const timer = clock().setInterval(() => latestOnTick.current(), intervalMs);
    return () => clock().clearInterval(timer);
  }, [intervalMs, latestOnTick]);
}

/** `scheduleTicks` for the latest `onTick`; null stops it. Only a new `intervalMs` restarts the timer. */
export function useTicks(intervalMs: number | null, onTick: () => void): void {
  const latestOnTick = useLatestRef(onTick);
  useEffect(() => {
    if (intervalMs === null) return;
    return scheduleTicks(intervalMs, () => latestOnTick.current());
  }, [intervalMs, latestOnTick]);
}

/** The time in epoch milliseconds, as read at mount, every `intervalMs`, and when the app leaves the background. */
export function useNow(intervalMs: number): number {
  const [now, setNow] = useState(() => clock().now());
  useTicks(intervalMs, () => setNow(clock().now()));
  return now;
}
