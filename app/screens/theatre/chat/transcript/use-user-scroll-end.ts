import { useEffect, useState } from 'react';
import { clock, type TimerHandle, useLatestRef } from '#app/platform';

/** How long a scroll must rest to count as ended. Momentum, or a wheel's next step, can follow within this time. */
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
      /** Call when the viewer starts to scroll. */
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
