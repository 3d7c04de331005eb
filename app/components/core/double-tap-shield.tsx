import { useEffect, useState } from 'react';
import { StyleSheet } from 'react-native';
import { clock } from '#app/platform';
import { TouchArea } from './touch-area';

/** Longer than the pause between the taps of a double tap, and than a finger's way to the screen. */
export const DOUBLE_TAP_MS = 400;

/** Whether `content` has been the same for a moment. `startsSettled` is for what no tap has opened. */
export function useSettled(content: unknown, startsSettled = true): boolean {
  // A new object equals no content, so that it starts unsettled.
  const [settled, setSettled] = useState(startsSettled ? content : {});
  useEffect(() => {
    if (content === settled) return;
    const timer = clock().setTimeout(() => setSettled(content), DOUBLE_TAP_MS);
    return () => clock().clearTimeout(timer);
  }, [content, settled]);
  return content === settled;
}

interface DoubleTapShieldProps {
  /** What the parent shows. Not needed if that never changes. */
  content?: unknown;
  /** Whether a tap has opened the parent, which is then covered from the start. */
  isOpenedByTap?: boolean;
}

/**
 * Covers its parent for a moment when `content` changes, so that a double tap's second tap can't hit what lies there by
 * then. For controls that appear or move. One whose text changes ignores such a tap by itself: see `SteadyInteractive`.
 */
export function DoubleTapShield({ content, isOpenedByTap = false }: DoubleTapShieldProps) {
  const isSettled = useSettled(content, !isOpenedByTap);
  // A pressable, since a plain view would leave the tap to a pressable around the parent.
  return isSettled ? null : <TouchArea style={StyleSheet.absoluteFill} />;
}
