import { useCallback, useEffect, useRef } from 'react';
import { AppState, Platform } from 'react-native';
import { noop } from '#app/platform';

/** A sheet or a menu has gone by then. If something else keeps the focus, the action mustn't wait for it. */
const PATIENCE_MS = 500;

/**
 * Returns a function that runs an action once the app's own window has the focus: use it to focus a text field after a tap
 * in a menu or a sheet. On Android those are windows of their own, and a field that is focused before they have gone gets
 * no keyboard.
 */
export function useWhenWindowHasFocus(): (action: () => void) => void {
  const hasFocus = useRef(true);
  const waiting = useRef(noop);

  useEffect(() => {
    if (Platform.OS !== 'android') return;
    const subscriptions = [
      AppState.addEventListener('blur', () => {
        hasFocus.current = false;
      }),
      AppState.addEventListener('focus', () => {
        hasFocus.current = true;
        waiting.current();
      }),
    ];
    return () => {
      // While hidden, it would miss the return of the focus.
      hasFocus.current = true;
      waiting.current = noop;
      for (const subscription of subscriptions) subscription.remove();
    };
  }, []);

  return useCallback((action) => {
    if (hasFocus.current) return action();
    const run = () => {
      if (waiting.current !== run) return;
      waiting.current = noop;
      action();
    };
    waiting.current = run;
    setTimeout(run, PATIENCE_MS);
  }, []);
}
