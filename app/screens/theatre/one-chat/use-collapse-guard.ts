import { useEffect, useState } from 'react';
import { clock, isWithin, useLatestRef } from '#app/platform';

export const COLLAPSE_GUARD_MS = 80;

/**
 * A tap on a name, an emote or a link also reaches the background, which collapses the overlay, and either may come
 * first. So a collapse waits a moment, and `suppressCollapse` vetoes one just before or after it.
 */
export function useCollapseGuard(collapse: () => void) {
  const latest = useLatestRef(collapse);
  const [guard] = useState(() => {
    let suppressedAt = Number.NEGATIVE_INFINITY;
    let timer: unknown = null;
    function cancel(): void {
      if (timer !== null) clock().clearTimeout(timer);
      timer = null;
    }
    return {
      cancel,
      suppressCollapse(): void {
        suppressedAt = clock().now();
        cancel();
      },
      requestCollapse(): void {
        if (timer !== null || isWithin(COLLAPSE_GUARD_MS, suppressedAt)) return;
        timer = clock().setTimeout(() => {
          timer = null;
          latest.current();
        }, COLLAPSE_GUARD_MS);
      },
    };
  });
  useEffect(() => guard.cancel, [guard]);
  return guard;
}
