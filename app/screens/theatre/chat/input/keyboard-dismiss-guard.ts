import { useEffect, useState } from 'react';
import { clock, keyboard, useLatestRef } from '../../../../platform';

/** Turning the phone hides the keyboard for a moment. */
export const ORIENTATION_DISMISS_GRACE_MS = 1000;

export interface KeyboardDismissGuardOptions {
  isPortrait: boolean;
  isInputActive(): boolean;
  onDismiss(): void;
}

/** Takes a keyboard that the viewer puts away as the end of writing. */
export function useKeyboardDismissGuard(options: KeyboardDismissGuardOptions): void {
  const { isPortrait } = options;
  const [turn, setTurn] = useState({ isPortrait, isTurning: false, count: 0 });
  if (turn.isPortrait !== isPortrait) setTurn({ isPortrait, isTurning: true, count: turn.count + 1 });
  const latest = useLatestRef({ ...options, isTurning: turn.isTurning });

  // biome-ignore lint/correctness/useExhaustiveDependencies: each further turn begins the time anew
  useEffect(() => {
    if (!turn.isTurning) return;
    const timer = clock().setTimeout(() => setTurn(settled), ORIENTATION_DISMISS_GRACE_MS);
    return () => clock().clearTimeout(timer);
  }, [turn.isTurning, turn.count]);

  useEffect(() => {
    const hidden = keyboard().subscribe('didHide', () => {
      const { isTurning, isInputActive, onDismiss } = latest.current;
      if (!isTurning && isInputActive()) onDismiss();
    });
    const shown = keyboard().subscribe('didShow', () => setTurn(settled));
    return () => {
      hidden.remove();
      shown.remove();
    };
  }, [latest]);
}

const settled = <T extends { isTurning: boolean }>(turn: T): T =>
  turn.isTurning ? { ...turn, isTurning: false } : turn;
