import { useEffect, useState } from 'react';
import { clock, type TimerHandle, useLatestRef } from '#app/platform';

/** Long enough for momentum to begin after a drag, and for a wheel's next step. */
const REST_MS = 150;

/** Calls back when the viewer's own scroll has come to rest. Following new lines doesn't count. */
export function useUserScrollEnd(onEnd: (() => void) | undefined) {
  const latest = useLatestRef(onEnd);
  const [scroll] = useState(() => {
    let timer: TimerHandle | null = null;
    let isOwn = false;
    function cancel(): void {
      if (timer !== null) clock().clearTimeout(timer);
      timer = null;
    }
    function settle(): void {
      cancel();
      if (!isOwn || !latest.current) return;
      timer = clock().setTimeout(() => {
        isOwn = false;
        latest.current?.();
      }, REST_MS);
    }
    return {
      /** The viewer took hold of the list. */
      begin() {
        isOwn = true;
        cancel();
      },
      cancel,
      settle,
    };
  });
  useEffect(() => scroll.cancel, [scroll]);
  return scroll;
}
