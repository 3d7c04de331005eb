import { type ReactElement, useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { GestureDetector, usePanGesture } from 'react-native-gesture-handler';
import { useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { radii, swallowPress } from '#app/components';
import { type DragBounds, type Point, restingX } from './placement';

/** Points that a touch must move to be a drag rather than a tap. */
const DRAG_THRESHOLD = 8;
const SETTLE = { duration: 200 };

/** The box's animated position. It follows a drag, and otherwise moves to `rest`; a cancelled drag drops nothing. */
export function useBoxDrag(rest: Point, onDrop: (point: Point) => void) {
  const x = useSharedValue(rest.x);
  const y = useSharedValue(rest.y);
  const [isDragging, setDragging] = useState(false);
  useEffect(() => {
    if (isDragging) return;
    x.set(withTiming(rest.x, SETTLE));
    y.set(withTiming(rest.y, SETTLE));
  }, [isDragging, rest.x, rest.y, x, y]);

  function end(point: Point | null): void {
    swallowPress();
    if (point) onDrop(point);
    setDragging(false);
  }
  const style = useAnimatedStyle(() => ({ transform: [{ translateX: x.get() }, { translateY: y.get() }] }));
  return { x, y, style, isDragging, begin: () => setDragging(true), end };
}

export type BoxDrag = ReturnType<typeof useBoxDrag>;

/** The part of the box by which it is dragged. */
export function DragArea({
  drag: { x, y, begin, end },
  children,
}: {
  drag: BoxDrag;
  children: ReactElement;
}) {
  /** The box's position relative to the finger. */
  const offset = useSharedValue<Point>({ x: 0, y: 0 });
  /**
   * Moves the box with the finger. The gesture's own translation leaves out what the finger moved before the drag was
   * recognised, which is a lot on a busy phone.
   */
  function follow({ absoluteX, absoluteY }: { absoluteX: number; absoluteY: number }): void {
    'worklet';
    x.set(offset.get().x + absoluteX);
    y.set(offset.get().y + absoluteY);
  }
  const pan = usePanGesture({
    minDistance: DRAG_THRESHOLD,
    onBegin: ({ absoluteX, absoluteY }) => {
      'worklet';
      offset.set({ x: x.get() - absoluteX, y: y.get() - absoluteY });
    },
    onActivate: (touch) => {
      'worklet';
      follow(touch);
      scheduleOnRN(begin);
    },
    onUpdate: follow,
    onDeactivate: ({ canceled }) => {
      'worklet';
      scheduleOnRN(end, canceled ? null : { x: x.get(), y: y.get() });
    },
  });
  return <GestureDetector gesture={pan}>{children}</GestureDetector>;
}

interface DragDropZonesProps {
  bounds: DragBounds;
  /** The `start` offset that puts a box at the stage's left edge. */
  start: number;
  testID: string;
}

/** Marks the two sides to which the box snaps. */
export function DragDropZones({ bounds, start, testID }: DragDropZonesProps) {
  const { topBound: top, bottomBound, chatBoxWidth: width } = bounds;
  return ['left', 'right'].map((side) => (
    <View
      key={side}
      style={[
        styles.zone,
        { start, top, width, height: bottomBound - top },
        { transform: [{ translateX: restingX(bounds, side === 'right') }] },
      ]}
      testID={`${testID}-dropzone-${side}`}
    />
  ));
}

const styles = StyleSheet.create({
  zone: {
    position: 'absolute',
    pointerEvents: 'none',
    borderRadius: radii.large,
    borderWidth: 2,
    borderStyle: 'dashed',
    borderColor: 'rgba(255, 255, 255, 0.6)',
    backgroundColor: 'rgba(255, 255, 255, 0.1)',
  },
});
