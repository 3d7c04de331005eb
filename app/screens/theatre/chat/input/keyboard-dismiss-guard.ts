import { useEffect, useLayoutEffect, useRef } from 'react';
import { Platform } from 'react-native';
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
    // An iPad also reports as hidden a keyboard that floats or is split. One that the viewer closes takes the focus along.
    if (Platform.OS === 'ios' && Platform.isPad) return;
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
