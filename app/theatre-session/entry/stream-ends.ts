import { useEffect, useRef } from 'react';
import { createListeners } from '#app/platform';

const listeners = createListeners();

/**
 * Calls back when the viewer leaves a theatre in which a stream was over, or whose channel was unknown by its login. Lists of
 * live channels may still name it, and each surface has a cache of its own.
 */
export const subscribeStreamEnds = listeners.add;

/** Reports the end once the viewer leaves: all who watch a stream see it end at the same moment. */
export function useReportStreamEnd(hasEnded: boolean): void {
  const hasSeenEnd = useRef(false);
  useEffect(() => {
    if (hasEnded) hasSeenEnd.current = true;
  }, [hasEnded]);
  useEffect(
    () => () => {
      if (hasSeenEnd.current) listeners.notify();
    },
    [],
  );
}
