/*
 * Paints one of four kinds of fill behind a parent's content, handing the gradients to
 * `GradientFill`. The `kind` field decides which other fields exist.
 */
import { StyleSheet, View } from 'react-native';
import { GradientFill, type GradientStop } from './gradient-fill';

export type ZelvaneFill =
  | { kind: 'solid'; color: string }
  | { kind: 'gradient'; from: string; to: string }
  | { kind: 'shimmer'; base: string; stops: readonly GradientStop[]; angleDeg: number }
  | { kind: 'layered'; base: string; from: string; to: string; diagonal: boolean };

const between = ({ from, to }: { from: string; to: string }): GradientStop[] => [
  { offset: 0, color: from },
  { offset: 1, color: to },
];

/** Covers its parent with a fill. */
export function ZelvaneFillPaint({ fill }: { fill: ZelvaneFill }) {
  // A plain gradient needs no base colour, and `GradientFill` already covers the parent, so the
  // wrapping view is skipped.
  if (fill.kind === 'gradient') return <GradientFill stops={between(fill)} />;
  // Shimmer and layered fills draw their gradient over this colour, which shows through
  // translucent stops.
  const backgroundColor = fill.kind === 'solid' ? fill.color : fill.base;
  return (
    <View style={[StyleSheet.absoluteFill, { backgroundColor }]} pointerEvents="none">
      {fill.kind === 'shimmer' && <GradientFill stops={fill.stops} angleDeg={fill.angleDeg} />}
      {fill.kind === 'layered' && <GradientFill stops={between(fill)} angleDeg={fill.diagonal ? 135 : 90} />}
    </View>
  );
}
