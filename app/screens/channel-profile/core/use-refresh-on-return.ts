import { useEffect, useRef } from 'react';
import { useLatestRef } from '#app/platform';

/** Calls `refresh` each time `visible` turns true again, but not the first time. */
export function useRefreshOnReturn(visible: boolean, refresh: () => void): void {
  const latest = useLatestRef(refresh);
  const wasShown = useRef(false);
  useEffect(() => {
    if (!visible) return;
    if (wasShown.current) latest.current();
    wasShown.current = true;
  }, [visible, latest]);
}
