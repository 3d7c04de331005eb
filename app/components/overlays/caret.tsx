import { StyleSheet, View } from 'react-native';
import type { PlacedBeside } from './placement';

const FACING = { top: 'bottom', bottom: 'top', left: 'right', right: 'left' } as const;

const styles = StyleSheet.create({ caret: { position: 'absolute', transform: [{ rotate: '45deg' }] } });

interface CaretProps {
  place: PlacedBeside;
  /** The bubble's size. */
  size: { width: number; height: number };
  /** The minimum distance from the bubble's corners. */
  corner: number;
  side: number;
  color: string;
}

/** A bubble's arrow: a rotated square, half hidden, that points at the anchor. */
export function Caret({ place, size, corner, side, color }: CaretProps) {
  const isVertical = place.side === 'top' || place.side === 'bottom';
  const length = isVertical ? size.width : size.height;
  const keepOff = corner + side / 2;
  const along = Math.max(keepOff, Math.min(place.pointer, length - keepOff)) - side / 2;
  return (
    <View
      style={[
        styles.caret,
        { width: side, height: side, backgroundColor: color },
        { [isVertical ? 'left' : 'top']: along, [FACING[place.side]]: -side / 2 },
      ]}
    />
  );
}
