import { useEffect, useState } from 'react';
import type { GestureResponderEvent, LayoutChangeEvent, PressableProps } from 'react-native';
import { PointerType, useExclusiveGestures, useTapGesture } from 'react-native-gesture-handler';
import { useLatestRef } from '#app/platform';
import { createTapSeeker, type TapSurface } from './tap-seeker';

/** The longest pause between the two taps. */
const DOUBLE_TAP_WINDOW_MS = 200;

const ACTIVATE = [{ name: 'activate' }] as const;

/**
 * In a browser, keys and screen readers produce a click without a pointer. The gestures also see keys as
 * touches, and leave them to the click.
 */
const isClickWithoutPointer = ({ nativeEvent }: GestureResponderEvent): boolean =>
  (nativeEvent as { detail?: number } | undefined)?.detail === 0;
const isFinger = ({ pointerType, canceled }: { pointerType: PointerType; canceled: boolean }): boolean =>
  !canceled && pointerType !== PointerType.KEY;

/**
 * Taps on a video: a single tap toggles the controls, a double tap skips. Where skipping is off, a single tap
 * fires without delay.
 */
export function useVideoDoubleTap({ testIDPrefix, ...surface }: TapSurface & { testIDPrefix: string }) {
  const latest = useLatestRef(surface);
  const [seeker] = useState(() => createTapSeeker(() => latest.current));
  useEffect(() => seeker.settle, [seeker]);

  const hasDoubleTap = surface.onDoubleTap !== undefined || surface.dvrSkip !== undefined;
  const double = useTapGesture({
    testID: `${testIDPrefix}-double-tap`,
    enabled: hasDoubleTap,
    disableReanimated: true,
    numberOfTaps: 2,
    maxDelay: DOUBLE_TAP_WINDOW_MS,
    onDeactivate: (event) => {
      if (isFinger(event)) seeker.onDoubleTap(event.x);
    },
  });
  const single = useTapGesture({
    testID: `${testIDPrefix}-single-tap`,
    enabled: hasDoubleTap,
    disableReanimated: true,
    onDeactivate: (event) => {
      if (isFinger(event)) latest.current.onToggle?.();
    },
  });

  const [pressed] = useState(() => {
    const toggle = () => latest.current.onToggle?.();
    const onLayout = ({ nativeEvent }: LayoutChangeEvent) => seeker.setWidth(nativeEvent.layout.width);
    return {
      once: { onLayout, onPress: toggle },
      orTwice: {
        onLayout,
        onPress: (event: GestureResponderEvent) => {
          if (isClickWithoutPointer(event)) toggle();
        },
        accessibilityActions: ACTIVATE,
        onAccessibilityAction: toggle,
      },
    };
  });
  return {
    hasDoubleTap,
    gesture: useExclusiveGestures(double, single),
    pressableProps: (hasDoubleTap
      ? pressed.orTwice
      : pressed.once) satisfies PressableProps as PressableProps,
  };
}
