import { useEffect } from 'react';
import { type KeyboardFrame, keyboard, lifecycle, useLatestRef } from '#app/platform';

// Keyboard overlap. This host resizes its window for the keyboard, so nothing is covered; on other hosts
// these two functions would measure it.
export const mountKeyboardOverlap = (_enabled: boolean): number => 0;
export const useSettledKeyboardOverlap = (_enabled: boolean): number => 0;

/** The overlap of an opening keyboard; null when unknown. */
export const overlapForEventFrame = ({ height }: KeyboardFrame): number | null =>
  Number.isFinite(height) ? Math.max(0, height) : null;

/** Whether a keyboard event is ours: while another app is in front, it belongs to that app. */
export const isOwnKeyboardEvent = (): boolean => lifecycle().getState() === 'active';

/** Calls back when the app resumes and the keyboard has gone without a hide event. */
export function useKeyboardAbsentOnResume(onAbsent: () => void, { enabled }: { enabled: boolean }): void {
  const latest = useLatestRef(onAbsent);
  useEffect(() => {
    if (!enabled) return;
    const subscription = lifecycle().subscribe((state) => {
      if (state === 'active' && !keyboard().isVisible()) latest.current();
    });
    return () => subscription.remove();
  }, [enabled, latest]);
}
