import { useEffect } from 'react';
import { useLatestRef } from '../hooks/latest-ref';
import { scheduleDeadline } from '../util';
import { runAtSharedMoment } from './shared-moment';

/**
 * `useDeadline` for a time at which all phones have the same to ask: calls the latest `onDue` at a random moment within
 * `spreadMs` after `atMs`.
 */
export function useSharedDeadline(
  atMs: number | null | undefined,
  spreadMs: number,
  onDue: () => void,
): void {
  const latestOnDue = useLatestRef(onDue);
  useEffect(() => {
    if (typeof atMs !== 'number') return;
    let cancel = scheduleDeadline(atMs, () => {
      cancel = runAtSharedMoment(0, spreadMs, () => latestOnDue.current());
    });
    return () => cancel();
  }, [atMs, spreadMs, latestOnDue]);
}
