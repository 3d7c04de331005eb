import { useLayoutEffect, useRef } from 'react';
import type { PressableProps } from 'react-native';
import { clock } from '#app/platform';

/** Longer than the pause between the taps of a double tap, and than a finger's way to the screen. */
export const DOUBLE_TAP_MS = 400;

type PressCallbacks = Pick<PressableProps, 'onPress' | 'onPressIn'>;

/**
 * The press callbacks of a control whose meaning can change under the finger, as "Follow" does to "Unfollow". A tap counts
 * if the control said the same when the finger came down, and had said so for a moment. `meaning` is what it says;
 * undefined where that doesn't tell what a press does.
 */
export function useSteadyPress(
  meaning: string | undefined,
  { onPress, onPressIn }: PressCallbacks,
): PressCallbacks {
  const latest = useRef(meaning);
  const isSettling = useRef(false);
  useLayoutEffect(() => {
    if (latest.current === meaning) return;
    latest.current = meaning;
    isSettling.current = true;
    const timer = clock().setTimeout(() => {
      isSettling.current = false;
    }, DOUBLE_TAP_MS);
    return () => clock().clearTimeout(timer);
  }, [meaning]);

  /** What the finger came down on. Null for a press without a finger, such as a screen reader's. */
  const touched = useRef<{ meaning: string | undefined; isSettling: boolean }>(null);
  if (!onPress) return { onPress, onPressIn };
  return {
    onPressIn(event) {
      touched.current = { meaning, isSettling: isSettling.current };
      onPressIn?.(event);
    },
    onPress(event) {
      const touch = touched.current;
      touched.current = null;
      if (!touch || (touch.meaning === meaning && !touch.isSettling)) onPress(event);
    },
  };
}
