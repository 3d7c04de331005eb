import { useEffect, useLayoutEffect, useRef } from 'react';
import { clock, keyboard, useLatestRef } from '#app/platform';

/** Rotating hides the keyboard for a moment. */
export const ORIENTATION_DISMISS_GRACE_MS = 1000;

export interface KeyboardDismissGuardOptions {
  isPortrait: boolean;
  isInputActive(): boolean;
  onDismiss(): void;
}

/** Treats a keyboard that the viewer dismisses as the end of typing. */
export function useKeyboardDismissGuard({
  isPortrait,
  isInputActive,
  onDismiss,
}: KeyboardDismissGuardOptions): void {
  const latest = useLatestRef({ isInputActive, onDismiss });
  const lastPortrait = useRef(isPortrait);
  const turningUntil = useRef(Number.NEGATIVE_INFINITY);
  useLayoutEffect(() => {
    if (lastPortrait.current === isPortrait) return;
    lastPortrait.current = isPortrait;
    turningUntil.current = clock().monotonic() + ORIENTATION_DISMISS_GRACE_MS;
  }, [isPortrait]);

  useEffect(() => {
    const shown = keyboard().subscribe('didShow', () => {
      turningUntil.current = Number.NEGATIVE_INFINITY;
    });
    const hidden = keyboard().subscribe('didHide', () => {
      const isTurning = clock().monotonic() < turningUntil.current;
      if (!isTurning && latest.current.isInputActive()) latest.current.onDismiss();
    });
    return () => {
      shown.remove();
      hidden.remove();
    };
  }, [latest]);
}
