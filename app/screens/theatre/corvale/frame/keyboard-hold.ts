import { useEffect, useState } from 'react';
import { joinSubscriptions, keyboard, useKeyedState } from '#app/platform';
import { useChatHandle } from '#app/theatre-session';
import { useKeyboardAbsentOnResume } from '../../chat';

function useIsKeyboardOnScreen(enabled: boolean): boolean {
  const [isUp, setUp] = useKeyedState(enabled, enabled && keyboard().isVisible());
  useEffect(() => {
    if (!enabled) return;
    const subscription = joinSubscriptions(
      keyboard().subscribe('didShow', () => setUp(true)),
      keyboard().subscribe('didHide', () => setUp(false)),
    );
    return () => subscription.remove();
  }, [enabled, setUp]);
  useKeyboardAbsentOnResume(() => setUp(false), { enabled });
  return isUp;
}

/**
 * Freezes a layout value while the keyboard is up. If the composer owns the keyboard, a change of the value dismisses
 * the keyboard, so that the new value applies.
 */
export function useHeldWhileKeyboardOnScreen<Value>(
  value: Value,
  { enabled, composerOwnsKeyboard }: { enabled: boolean; composerOwnsKeyboard: boolean },
): Value {
  const isFrozen = useIsKeyboardOnScreen(enabled);
  const [held, setHeld] = useState(value);
  if (!isFrozen && !Object.is(held, value)) setHeld(value);

  const { dismissComposerKeyboard } = useChatHandle();
  const mustDismiss = isFrozen && composerOwnsKeyboard && !Object.is(held, value);
  useEffect(() => {
    if (mustDismiss) dismissComposerKeyboard();
  }, [mustDismiss, dismissComposerKeyboard]);
  return isFrozen ? held : value;
}
