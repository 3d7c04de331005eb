import { useEffect, useMemo, useState } from 'react';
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

/**
 * `scheduleTicks` for the latest `onTick`; null stops it. Only a new `intervalMs` restarts the timer. A hidden view, such as the
 * chat of a small player, has no effects: if a tick was due meanwhile, it comes as soon as the view shows.
 */
export function useTicks(intervalMs: number | null, onTick: () => void): void {
  const latestOnTick = useLatestRef(onTick);
  // Changed in place, since nothing renders it. As state that is set for a new interval, it would render the caller again. A
  // countdown's interval depends on the time, and on a slow phone that has moved on by then: it would render without end.
  const last = useMemo(() => ({ intervalMs, tickedAt: clock().now() }), [intervalMs]);
  useEffect(() => {
    if (intervalMs === null) return;
    function tick(): void {
      last.tickedAt = clock().now();
      latestOnTick.current();
    }
    if (clock().now() - last.tickedAt >= intervalMs) tick();
    return scheduleTicks(intervalMs, tick);
  }, [intervalMs, last, latestOnTick]);
}

/** The time in epoch milliseconds, as read at mount, every `intervalMs`, and when the app leaves the background. */
export function useNow(intervalMs: number): number {
  const [now, setNow] = useState(() => clock().now());
  useTicks(intervalMs, () => setNow(clock().now()));
  return now;
}
