import { useState } from 'react';
import type { GestureResponderEvent, PressableProps } from 'react-native';
import { PointerType, useExclusiveGestures, useTapGesture } from 'react-native-gesture-handler';
import { useLatestRef } from '#app/platform';
import { PRESS_ACTIONS } from '../core';

/** The longest pause between the two taps. */
const DOUBLE_TAP_WINDOW_MS = 200;

/**
 * Whether a click came without a pointer: in a browser, keys and screen readers produce such clicks. The gestures also
 * see keys as touches, and leave them to the click.
 */
const isClickWithoutPointer = ({ nativeEvent }: GestureResponderEvent): boolean =>
  (nativeEvent as { detail?: number } | undefined)?.detail === 0;
const isFinger = ({ pointerType, canceled }: { pointerType: PointerType; canceled: boolean }): boolean =>
  !canceled && pointerType !== PointerType.KEY;

interface Taps {
  /** `isAssisted` if an assistive service taps for the viewer: a screen reader, voice control or a switch. */
  onTap?: (isAssisted: boolean) => void;
  onDoubleTap?: (x: number) => void;
  testIDPrefix: string;
}

/**
 * Distinguishes a tap from a double tap, for a `Pressable` inside a `GestureDetector`. Without `onDoubleTap` a tap
 * fires without delay.
 */
export function useTapOrDoubleTap({ testIDPrefix, ...handlers }: Taps) {
  const latest = useLatestRef(handlers);
  const hasDoubleTap = handlers.onDoubleTap !== undefined;
  const double = useTapGesture({
    testID: `${testIDPrefix}-double-tap`,
    enabled: hasDoubleTap,
    disableReanimated: true,
    numberOfTaps: 2,
    maxDelay: DOUBLE_TAP_WINDOW_MS,
    onDeactivate: (event) => {
      if (isFinger(event)) latest.current.onDoubleTap?.(event.x);
    },
  });
  const single = useTapGesture({
    testID: `${testIDPrefix}-single-tap`,
    enabled: hasDoubleTap,
    disableReanimated: true,
    onDeactivate: (event) => {
      if (isFinger(event)) latest.current.onTap?.(false);
    },
  });

  const [pressed] = useState((): Record<'once' | 'orTwice', PressableProps> => {
    const tap = () => latest.current.onTap?.(false);
    const tapAssisted = () => latest.current.onTap?.(true);
    // Without these, VoiceOver would touch the middle, where a control can lie above the `Pressable`.
    const byService = {
      accessibilityActions: PRESS_ACTIONS,
      onAccessibilityAction: tapAssisted,
      onAccessibilityTap: tapAssisted,
    };
    return {
      once: { ...byService, onPress: tap },
      orTwice: {
        ...byService,
        onPress: (event) => {
          if (isClickWithoutPointer(event)) tap();
        },
      },
    };
  });
  return {
    gesture: useExclusiveGestures(double, single),
    pressableProps: hasDoubleTap ? pressed.orTwice : pressed.once,
  };
}
