import { useEffect, useMemo } from 'react';
import { StyleSheet, View } from 'react-native';
import { useReduceMotion } from '#app/platform';
import { useTheme } from '../theme';
import { ConfettiParticle } from './confetti-particle';
import { buildBucketAnimation, buildField, EMPTY_FIELD } from './field';

export const DEFAULT_CONFETTI_COLORS: readonly string[] = [
  'rgba(247, 42, 107, 1)',
  'rgba(255, 113, 105, 1)',
  'rgba(253, 226, 132, 1)',
  'rgba(181, 138, 242, 1)',
];

const styles = StyleSheet.create({
  overlay: { position: 'absolute', inset: 0, overflow: 'hidden' },
});

export interface ConfettiOverlayProps {
  confettiCount: number;
  /** Keeps falling until unmounted. */
  infinite?: boolean;
  /** The confetti's colours, compared by value. An empty list means the default palette. */
  colors?: readonly string[];
  testID?: string;
}

/** Covers its parent with falling confetti. Takes no touches, and shows nothing with reduce motion on. */
export function ConfettiOverlay({
  confettiCount,
  infinite = false,
  colors,
  testID = 'confetti-overlay',
}: ConfettiOverlayProps) {
  const { radii } = useTheme();
  const reduceMotion = useReduceMotion();
  const paletteKey = (colors?.length ? colors : DEFAULT_CONFETTI_COLORS).join(';');
  const { items, buckets } = useMemo(
    () => (reduceMotion ? EMPTY_FIELD : buildField(confettiCount, paletteKey.split(';'), infinite)),
    [confettiCount, paletteKey, infinite, reduceMotion],
  );

  useEffect(() => {
    const animations = buckets.map((bucket) => buildBucketAnimation(bucket, infinite));
    for (const animation of animations) animation.start();
    return () => {
      for (const animation of animations) animation.stop();
    };
  }, [buckets, infinite]);

  return (
    <View
      style={[styles.overlay, { borderRadius: radii.small }]}
      pointerEvents="none"
      aria-hidden
      testID={testID}
    >
      {items.map((item, position) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: pieces have no identity but their position
        <ConfettiParticle key={position} {...item} />
      ))}
    </View>
  );
}
