import { useEffect } from 'react';
import { useLatestRef } from '../hooks/latest-ref';
import { clock, lifecycle } from '../ports';

/**
 * Calls `onReturn` with the time away when the app leaves the background. A system dialog only makes the app
 * "inactive", which doesn't count as away.
 */
export function useOnReturnFromBackground(onReturn: (awayMs: number) => void): void {
  const latest = useLatestRef(onReturn);
  useEffect(() => {
    let leftAt = lifecycle().getState() === 'background' ? clock().now() : null;
    const subscription = lifecycle().subscribe((state) => {
      if (state === 'background') {
        leftAt ??= clock().now();
      } else if (leftAt !== null) {
        const awayMs = clock().now() - leftAt;
        leftAt = null;
        latest.current(awayMs);
      }
    });
    return () => subscription.remove();
  }, [latest]);
}
