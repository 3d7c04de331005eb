import { useEffect } from 'react';
import { scheduleDeadline } from '../util';
import { useLatestRef } from './latest-ref';

/**
 * Calls the latest `onDue` once at `atMs` (epoch milliseconds), also if the phone slept. Only a new `atMs` re-arms the
 * timer.
 */
export function useDeadline(atMs: number | null | undefined, onDue: () => void): void {
  const latestOnDue = useLatestRef(onDue);
  useEffect(() => {
    if (typeof atMs !== 'number') return;
    return scheduleDeadline(atMs, () => latestOnDue.current());
  }, [atMs, latestOnDue]);
}
