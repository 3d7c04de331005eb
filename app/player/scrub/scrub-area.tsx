import { type ReactNode, useEffect, useRef, useState } from 'react';
import { type AccessibilityValue, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import {
  GestureDetector,
  PointerType,
  useCompetingGestures,
  usePanGesture,
  useTapGesture,
} from 'react-native-gesture-handler';
import { ADJUST_ACTIONS } from '#app/components';
import { useLatestRef } from '#app/platform';

export type ScrubStep = 'increment' | 'decrement';

/** A finger's place on a scrubber, measured from the left edge. */
export interface ScrubPoint {
  x: number;
  width: number;
}

export interface ScrubAreaProps {
  /** Called when a finger touches the scrubber. `onFinish` always follows. */
  onBegin?(): void;
  /** Called when a drag starts. */
  onStart?(): void;
  onDrag?(point: ScrubPoint): void;
  /** Called when the finger lifts after a drag, but not after a cancelled one. */
  onRelease?(point: ScrubPoint): void;
  onTap(point: ScrubPoint): void;
  /** Called when the touch is over: released, cancelled, or the scrubber unmounted. */
  onFinish?(): void;
  /** Called for each step that a screen reader or a keyboard makes. */
  onStep(step: ScrubStep): void;
  accessibilityLabel: string;
  accessibilityValue: Required<AccessibilityValue>;
  style: StyleProp<ViewStyle>;
  children?: ReactNode;
  testID: string;
}

/** Sideways movement, in points, that turns a touch into a drag. */
const DRAG_SLOP = 3;

const STEPS: Readonly<Record<string, ScrubStep>> = {
  increment: 'increment',
  ArrowRight: 'increment',
  ArrowUp: 'increment',
  decrement: 'decrement',
  ArrowLeft: 'decrement',
  ArrowDown: 'decrement',
};

/** The touch band of every scrubber: drags, taps and accessibility steps. Its children are the track. */
export function ScrubArea(props: ScrubAreaProps) {
  const { accessibilityLabel, accessibilityValue: value, style, children, testID } = props;
  const latest = useLatestRef(props);
  const width = useRef(0);
  const [touch] = useState(() => {
    let isDown = false;
    const pointOf = ({ x }: { x: number }) => ({ x, width: width.current });
    const drag = (event: { x: number }) => latest.current.onDrag?.(pointOf(event));
    return {
      pan: {
        onBegin() {
          isDown = true;
          latest.current.onBegin?.();
        },
        onActivate(event: { x: number }) {
          latest.current.onStart?.();
          drag(event);
        },
        onUpdate: drag,
        onDeactivate(event: { x: number; canceled: boolean }) {
          if (!event.canceled) latest.current.onRelease?.(pointOf(event));
        },
        onFinalize() {
          if (!isDown) return;
          isDown = false;
          latest.current.onFinish?.();
        },
      },
      onTap(event: { x: number; canceled: boolean; pointerType: PointerType }) {
        // In a browser, Enter and Space arrive as a tap in the middle of the band.
        if (!event.canceled && event.pointerType !== PointerType.KEY) latest.current.onTap(pointOf(event));
      },
    };
  });
  useEffect(() => touch.pan.onFinalize, [touch]);

  const pan = usePanGesture({
    // Named one by one: the worklets plugin refuses a spread in a gesture's options.
    onBegin: touch.pan.onBegin,
    onActivate: touch.pan.onActivate,
    onUpdate: touch.pan.onUpdate,
    onDeactivate: touch.pan.onDeactivate,
    onFinalize: touch.pan.onFinalize,
    activeOffsetX: [-DRAG_SLOP, DRAG_SLOP],
    disableReanimated: true,
    testID: `${testID}-pan`,
  });
  const tap = useTapGesture({ onDeactivate: touch.onTap, disableReanimated: true, testID: `${testID}-tap` });

  function step(name: string): boolean {
    const direction = STEPS[name];
    if (direction) props.onStep(direction);
    return direction !== undefined;
  }
  // Browsers send key events rather than accessibility actions.
  const keyboard = {
    focusable: true,
    onKeyDown(event: { key: string; preventDefault(): void }) {
      if (step(event.key)) event.preventDefault();
    },
  } as object;

  return (
    <GestureDetector gesture={useCompetingGestures(pan, tap)}>
      <View
        collapsable={false}
        onLayout={({ nativeEvent }) => {
          width.current = nativeEvent.layout.width;
        }}
        style={style}
      >
        {/* A sibling of the track: an accessible parent would hide the track's buttons from screen readers. */}
        <View
          {...keyboard}
          accessible
          accessibilityRole="adjustable"
          accessibilityLabel={accessibilityLabel}
          aria-valuemin={value.min}
          aria-valuemax={value.max}
          aria-valuenow={value.now}
          aria-valuetext={value.text}
          accessibilityActions={ADJUST_ACTIONS}
          onAccessibilityAction={({ nativeEvent }) => step(nativeEvent.actionName)}
          style={StyleSheet.absoluteFill}
          testID={testID}
        />
        {children}
      </View>
    </GestureDetector>
  );
}
