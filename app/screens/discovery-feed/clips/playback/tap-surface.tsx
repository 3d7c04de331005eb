import { useEffect, useState } from 'react';
import { type GestureResponderEvent, Pressable, StyleSheet } from 'react-native';
import { clock, noop, useLatestRef } from '#app/platform';
import { useRowAccessibilityTarget } from '../../focus';
import { HOLD_DELAY_MS } from './hold';

const DOUBLE_TAP_MS = 250;
/** A finger that moves further than this is dragging, not holding. */
const HOLD_SLOP = 10;

interface ClipTapSurfaceProps {
  /** Whether a hold is in effect. Its release then doesn't count as a tap. */
  isHeld: boolean;
  onPressIn(x: number): void;
  onPressOut(): void;
  /** Called before a tap takes effect. Return true to use the tap up, for instance to close a menu. */
  interceptTap(): boolean;
  onSingleTap(): void;
  onDoubleTap(): void;
  accessibilityLabel: string;
  testID: string;
}

function createTapHandlers(read: () => ClipTapSurfaceProps) {
  let cancelSingleTap: (() => void) | null = null;
  let isSecondTap = false;
  let wasHeld = false;
  let start = { pageX: 0, pageY: 0 };

  /** Returns whether a first tap was waiting for a second. */
  function takeFirstTap(): boolean {
    const wasPending = cancelSingleTap !== null;
    cancelSingleTap?.();
    cancelSingleTap = null;
    return wasPending;
  }

  return {
    stop: () => void takeFirstTap(),
    handlers: {
      onPressIn({ nativeEvent: { locationX, pageX, pageY } }: GestureResponderEvent): void {
        // The second tap counts from the touch, however late the finger lifts.
        isSecondTap = takeFirstTap();
        wasHeld = false;
        start = { pageX, pageY };
        read().onPressIn(locationX);
      },
      onPressMove({ nativeEvent: { pageX, pageY } }: GestureResponderEvent): void {
        const isDrag = Math.hypot(pageX - start.pageX, pageY - start.pageY) > HOLD_SLOP;
        if (isDrag && !read().isHeld) read().onPressOut();
      },
      onPressOut(): void {
        wasHeld = read().isHeld;
        read().onPressOut();
      },
      onPress(): void {
        const isDouble = takeFirstTap() || isSecondTap;
        const isRelease = wasHeld;
        isSecondTap = wasHeld = false;
        if (isRelease || read().interceptTap()) return;
        if (isDouble) {
          read().onDoubleTap();
          return;
        }
        const timer = clock().setTimeout(() => {
          cancelSingleTap = null;
          read().onSingleTap();
        }, DOUBLE_TAP_MS);
        cancelSingleTap = () => clock().clearTimeout(timer);
      },
    },
  };
}

/** Takes the taps, double taps and holds on the active clip. A pressable yields to both pagers by itself. */
export function ClipTapSurface(props: ClipTapSurfaceProps) {
  const latest = useLatestRef(props);
  const [{ handlers, stop }] = useState(() => createTapHandlers(() => latest.current));
  useEffect(() => stop, [stop]);
  return (
    <Pressable
      {...handlers}
      ref={useRowAccessibilityTarget()}
      // With this handler, a touch browser opens no context menu during a hold.
      onLongPress={noop}
      delayLongPress={HOLD_DELAY_MS}
      style={StyleSheet.absoluteFill}
      accessibilityRole="button"
      accessibilityLabel={props.accessibilityLabel}
      testID={props.testID}
    />
  );
}
