import { useEffect, useState } from 'react';
import { StyleSheet } from 'react-native';
import { clock } from '#app/platform';
import { DOUBLE_TAP_MS, TouchArea } from '../core';

interface DoubleTapShieldProps {
  /** What the parent shows. Not needed if that never changes. */
  content?: unknown;
  /** Whether a tap has opened the parent, which is then covered from the start. */
  isOpenedByTap?: boolean;
}

/**
 * Covers its parent for a moment when `content` changes, so that a double tap's second tap can't hit the new buttons. A
 * button whose own text changes needs none.
 */
export function DoubleTapShield({ content, isOpenedByTap = false }: DoubleTapShieldProps) {
  // Nothing equals a new object, so the parent starts covered.
  const [settled, setSettled] = useState(isOpenedByTap ? {} : content);
  useEffect(() => {
    if (content === settled) return;
    const timer = clock().setTimeout(() => setSettled(content), DOUBLE_TAP_MS);
    return () => clock().clearTimeout(timer);
  }, [content, settled]);
  // A pressable, since a plain view would leave the tap to a pressable around the parent.
  return content === settled ? null : <TouchArea style={StyleSheet.absoluteFill} />;
}
