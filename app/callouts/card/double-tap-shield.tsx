import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { clock } from '#app/platform';

const DOUBLE_TAP_MS = 400;

/** Covers its parent for a moment when `content` changes, so that a double tap's second tap can't hit the new buttons. */
export function DoubleTapShield({ content }: { content: unknown }) {
  const [settled, setSettled] = useState(content);
  useEffect(() => {
    if (content === settled) return;
    const timer = clock().setTimeout(() => setSettled(content), DOUBLE_TAP_MS);
    return () => clock().clearTimeout(timer);
  }, [content, settled]);
  return content === settled ? null : <View style={StyleSheet.absoluteFill} collapsable={false} />;
}
