import { useEffect } from 'react';
import { useLatestRef } from '../hooks/latest-ref';
import { clock } from '../ports';
import { scheduleDeadline } from '../util';
import { runAtSharedMoment } from './shared-moment';

/**
 * `useDeadline` for a time at which all phones have the same to ask: calls the latest `onDue` at a random moment within
 * `spreadMs` after `atMs`, or at once when the viewer returns later than that.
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
      const leftMs = atMs + spreadMs - clock().now();
      if (leftMs > 0) cancel = runAtSharedMoment(0, leftMs, () => latestOnDue.current());
      else latestOnDue.current();
    });
    return () => cancel();
  }, [atMs, spreadMs, latestOnDue]);
}
