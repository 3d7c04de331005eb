import { useContext, useEffect } from 'react';
import { ScreenPreloadContext } from '#app/navigation';
import { clock, whenIdle } from '#app/platform';

/** How long to wait before the preload: the gaps between the feed's first renders count as idle too. */
const SETTLE_MS = 300;

/** Loads the theatre's code once the feed shows cards and the thread is idle, so that the first tap doesn't wait. */
export function useTheatreCodePreload(hasContent: boolean): void {
  const preloadScreen = useContext(ScreenPreloadContext);
  useEffect(() => {
    if (!hasContent || !preloadScreen) return;
    let cancelIdle: (() => void) | undefined;
    const timer = clock().setTimeout(() => {
      cancelIdle = whenIdle(() => preloadScreen('Theatre'));
    }, SETTLE_MS);
    return () => {
      clock().clearTimeout(timer);
      cancelIdle?.();
    };
  }, [preloadScreen, hasContent]);
}
