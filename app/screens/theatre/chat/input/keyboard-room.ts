import { useEffect } from 'react';
import { type KeyboardFrame, keyboard, lifecycle, useLatestRef } from '#app/platform';

// The host makes its window smaller when the keyboard comes, so nothing of the app is ever covered. On a host that
// doesn't, these two tell how much is.
export const mountKeyboardOverlap = (_enabled: boolean): number => 0;
export const useSettledKeyboardOverlap = (_enabled: boolean): number => 0;

/** What a keyboard on its way will cover; null when it can't be told. */
export const overlapForEventFrame = ({ height }: KeyboardFrame): number | null =>
  Number.isFinite(height) ? Math.max(0, height) : null;

/** A keyboard that moves while another app is in front is that app's. */
export const isOwnKeyboardEvent = (): boolean => lifecycle().getState() === 'active';

/** Tells when the app comes back and the keyboard, which nobody saw leave, is gone. */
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
