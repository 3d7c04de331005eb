/*
 * A slider whose value belongs to the caller, moved by drag, tap, arrow keys or accessibility
 * actions. Drags and taps go through `slideTo`, which turns a position into a value and reports it
 * only if it differs from the last one. Keys and actions go through `step`, which reports the
 * change and its completion together. The gesture handlers read props and width from `latest`, and
 * share `reported` to know what was last sent.
 */
import { useEffect, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import {
  GestureDetector,
  usePanGesture,
  useSimultaneousGestures,
  useTapGesture,
} from 'react-native-gesture-handler';
import { GestureExclusionView } from '#app/host';
import { isRightToLeft, useLatestRef } from '#app/platform';
import { ADJUST_ACTIONS } from '../core';
import { radii, useTheme } from '../theme';
import { type RangeScale, THUMB_RADIUS, valueAfterStep, valueAtPosition } from './range-values';

/**
 * Holds both accessibility action names and browser key names. The sideways arrows are missing
 * because their meaning depends on the layout direction. Any other name gives undefined, which
 * `step` turns down.
 */
const DIRECTIONS: Record<string, 1 | -1> = { increment: 1, ArrowUp: 1, decrement: -1, ArrowDown: -1 };

const styles = StyleSheet.create({
  area: { height: 44, justifyContent: 'center', alignSelf: 'stretch' },
  disabled: { opacity: 0.5 },
  track: { height: 4, borderRadius: radii.rounded, marginHorizontal: THUMB_RADIUS },
  fill: { height: '100%', borderRadius: radii.rounded },
  thumb: {
    position: 'absolute',
    width: 2 * THUMB_RADIUS,
    height: 2 * THUMB_RADIUS,
    borderRadius: THUMB_RADIUS,
    borderWidth: 2,
  },
});

export interface RangeProps extends RangeScale {
  value: number;
  /** Called with each new value while the thumb moves. */
  onValueChange: (value: number) => void;
  /**
   * Called when a drag or tap ends, even if the value stayed the same, and after each key or
   * action that changed it.
   */
  onSlidingComplete?: (value: number) => void;
  disabled?: boolean;
  accessibilityLabel?: string;
  testID?: string;
}

/** A controlled slider. */
export function Range(props: RangeProps) {
  const { value, min, max, disabled = false, accessibilityLabel, testID } = props;
  const { colors, shadows } = useTheme();
  // Stays 0 until the first layout. Until then `valueAtPosition` gives null and touches are
  // ignored.
  const [width, setWidth] = useState(0);
  const latest = useLatestRef({ ...props, width });
  // The last value reported. Synced with the prop, so that a value the caller overrode is reported again.
  const reported = useRef(value);
  useEffect(() => {
    reported.current = value;
  }, [value]);

  // Positions count from the left, values from the start edge. In a right-to-left area 224 wide, a
  // touch at 12 becomes 212, which is the maximum's end.
  const slideTo = ({ x }: { x: number }) => {
    const now = latest.current;
    const next = valueAtPosition(isRightToLeft() ? now.width - x : x, now.width, now);
    // With steps, many positions share a value: 0 to 100 in steps of 10 over an area 224 wide
    // gives 20 points per step, and moves within them report nothing.
    if (next === null || next === reported.current) return;
    // Set before the callback, since the new prop arrives only with a later render and more
    // updates can come first.
    reported.current = next;
    now.onValueChange(next);
  };
  // Sends the last reported value, as the `value` prop may not have caught up yet.
  const complete = () => latest.current.onSlidingComplete?.(reported.current);
  const pan = usePanGesture({
    enabled: !disabled,
    disableReanimated: true,
    // A vertical drag scrolls the page instead.
    activeOffsetX: [-4, 4],
    failOffsetY: [-10, 10],
    onActivate: slideTo,
    onUpdate: slideTo,
    onDeactivate: complete,
  });
  const tap = useTapGesture({
    enabled: !disabled,
    disableReanimated: true,
    onActivate: (event) => {
      // Has to come first: it updates `reported`, which `complete` then reads.
      slideTo(event);
      complete();
    },
  });
  const gesture = useSimultaneousGestures(pan, tap);

  // Returns whether the input was handled, which tells the key handler whether to stop the
  // browser's own action.
  const step = (direction: 1 | -1 | undefined) => {
    if (disabled || direction === undefined) return false;
    const next = valueAfterStep(value, direction, props);
    // At either end the clamped value equals the old one, so nothing is reported. The result is
    // still true, so an arrow key pressed at the end doesn't scroll the page.
    if (next !== value) {
      props.onValueChange(next);
      props.onSlidingComplete?.(next);
    }
    return true;
  };
  // Browsers send key events rather than accessibility actions.
  const keyboard = {
    focusable: !disabled,
    onKeyDown(event: { key: string; preventDefault(): void }) {
      const forwards = isRightToLeft() ? 'ArrowLeft' : 'ArrowRight';
      const backwards = isRightToLeft() ? 'ArrowRight' : 'ArrowLeft';
      const direction = event.key === forwards ? 1 : event.key === backwards ? -1 : DIRECTIONS[event.key];
      // Other keys, such as Tab, keep what the browser does with them.
      if (step(direction)) event.preventDefault();
    },
  } as object;

  // Equal limits would divide by zero, so they give 0. For 50 in 0 to 200 it is 0.25: in an area
  // 224 wide the thumb starts at 50, and its middle, at 62, is where the fill ends.
  const fraction = max > min ? Math.max(0, Math.min((value - min) / (max - min), 1)) : 0;
  const fill = disabled ? colors.borderInput : colors.fillBrand;
  return (
    <GestureExclusionView>
      <GestureDetector gesture={gesture} touchAction="pan-y">
        <View
          {...keyboard}
          accessible
          accessibilityRole="adjustable"
          accessibilityLabel={accessibilityLabel}
          accessibilityState={{ disabled }}
          aria-disabled={disabled}
          aria-valuemin={min}
          aria-valuemax={max}
          aria-valuenow={value}
          accessibilityActions={ADJUST_ACTIONS}
          onAccessibilityAction={({ nativeEvent }) => step(DIRECTIONS[nativeEvent.actionName])}
          onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}
          style={[styles.area, disabled && styles.disabled]}
          testID={testID}
        >
          <View style={[styles.track, { backgroundColor: colors.backgroundProgress }]}>
            <View style={[styles.fill, { width: `${fraction * 100}%`, backgroundColor: fill }]} />
          </View>
          <View
            style={[
              styles.thumb,
              {
                start: fraction * Math.max(0, width - 2 * THUMB_RADIUS),
                backgroundColor: colors.backgroundToggleHandle,
                borderColor: fill,
                boxShadow: shadows.elevation1,
              },
            ]}
          />
        </View>
      </GestureDetector>
    </GestureExclusionView>
  );
}
