import { useCallback, useEffect, useRef } from 'react';
import type { HostInstance } from 'react-native';
import { moveScreenReaderTo } from '#app/components';
import { clock, useScreenReaderEnabled } from '#app/platform';

/** The screen reader moves its focus at some point after the layout changes, so one attempt isn't enough. */
const REFOCUS_DELAYS_MS = [200, 400, 600];

/** Keeps the screen reader on a row after the row has revealed more content. */
export function useRefocusAfterReveal() {
  const isScreenReaderOn = useScreenReaderEnabled();
  const rowRef = useRef<HostInstance>(null);
  const cancels = useRef<(() => void)[]>([]);
  const cancelPendingRefocus = useCallback(() => {
    for (const cancel of cancels.current.splice(0)) cancel();
  }, []);
  useEffect(() => cancelPendingRefocus, [cancelPendingRefocus]);

  function keepFocusOnRow(): void {
    if (!isScreenReaderOn) return;
    cancelPendingRefocus();
    cancels.current = REFOCUS_DELAYS_MS.map((delay) => {
      const timer = clock().setTimeout(() => rowRef.current && moveScreenReaderTo(rowRef.current), delay);
      return () => clock().clearTimeout(timer);
    });
  }
  return { rowRef, keepFocusOnRow, cancelPendingRefocus };
}
