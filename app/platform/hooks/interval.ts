import { useEffect, useState } from 'react';
import { clock, lifecycle } from '../ports';
import { useLatestRef } from './latest-ref';

/** Calls the latest `onTick` every `intervalMs`; null stops it. Only a new `intervalMs` restarts the timer. */
export function useInterval(intervalMs: number | null, onTick: () => void): void {
  const latestOnTick = useLatestRef(onTick);
  useEffect(() => {
    if (intervalMs === null) return;
    const timer = clock().setInterval(() => latestOnTick.current(), intervalMs);
    return () => clock().clearInterval(timer);
  }, [intervalMs, latestOnTick]);
}

/** The time in epoch milliseconds, as read at mount, every `intervalMs`, and when the app leaves the background. */
export function useNow(intervalMs: number): number {
  const [now, setNow] = useState(() => clock().now());
  useInterval(intervalMs, () => setNow(clock().now()));
  // A phone that sleeps stops the interval.
  useEffect(() => {
    const subscription = lifecycle().subscribe((state) => {
      if (state !== 'background') setNow(clock().now());
    });
    return () => subscription.remove();
  }, []);
  return now;
}
