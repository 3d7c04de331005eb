import { useLayoutEffect } from 'react';
import { clock, useDeadline, useLatestRef } from '#app/platform';

/** `useDeadline` for a card that may be hidden at `atMs`. It then calls back before the card paints again. */
export function useCardDeadline(atMs: number | null | undefined, onDue: () => void): void {
  const latestOnDue = useLatestRef(onDue);
  useLayoutEffect(() => {
    if (typeof atMs === 'number' && atMs <= clock().now()) latestOnDue.current();
  }, [atMs, latestOnDue]);
  useDeadline(atMs, onDue);
}
