import { useEffect, useRef, useState } from 'react';
import type { LayoutChangeEvent } from 'react-native';
import { usePanGesture } from 'react-native-gesture-handler';
import {
  cancelAnimation,
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { swallowPress } from '#app/components';
import { clock, isRightToLeft } from '#app/platform';
import { dragOffset, dragProgressOf, indexAfterRelease, type SwipePosition } from './swipe-rules';

const DOTS_LINGER_MS = 2500;
const SETTLE = { duration: 220, easing: Easing.out(Easing.cubic) };
const ACTIVE_OFFSET: [number, number] = [-10, 10];
const FAIL_OFFSET: [number, number] = [-16, 16];
const DRAG_FADE = 0.35;

interface SwipeInput extends SwipePosition {
  enabled: boolean;
  /** A number whose change slides the front card in. */
  revealToken: number;
  onNavigate(index: number): void;
}

/** The pan between highlights, and the page dots that it shows. A drag moves the card without rendering. */
export function useSwipe({ index, length, enabled, revealToken, onNavigate }: SwipeInput) {
  const direction = isRightToLeft() ? -1 : 1;
  const translateX = useSharedValue(0);
  const dragProgress = useSharedValue(0);
  const width = useRef(0);
  const [dots, setDots] = useState<{ lingers: boolean } | null>(null);

  useEffect(() => {
    if (!dots?.lingers) return;
    const timer = clock().setTimeout(() => setDots(null), DOTS_LINGER_MS);
    return () => clock().clearTimeout(timer);
  }, [dots]);

  useEffect(() => {
    if (revealToken === 0) return;
    translateX.set(-width.current);
    translateX.set(withTiming(0, SETTLE));
  }, [revealToken, translateX]);

  function goTo(next: number, offset = 0): void {
    if (next !== index) {
      translateX.set(offset + Math.sign(next - index) * width.current);
      onNavigate(next);
    }
    translateX.set(withTiming(0, SETTLE));
    setDots({ lingers: true });
  }
  const begin = () => setDots({ lingers: false });
  function release(translation: number, velocity: number): void {
    swallowPress();
    dragProgress.set(withTiming(0, SETTLE));
    goTo(indexAfterRelease(translation, velocity, { index, length }), translation);
  }

  const pan = usePanGesture({
    enabled,
    activeOffsetX: ACTIVE_OFFSET,
    failOffsetY: FAIL_OFFSET,
    onActivate: () => {
      'worklet';
      cancelAnimation(translateX);
      dragProgress.set(0);
      scheduleOnRN(begin);
    },
    onUpdate: ({ translationX }) => {
      'worklet';
      const offset = dragOffset(translationX * direction, { index, length });
      translateX.set(offset);
      dragProgress.set(dragProgressOf(offset));
    },
    onDeactivate: ({ translationX, velocityX, canceled }) => {
      'worklet';
      scheduleOnRN(release, canceled ? 0 : translationX * direction, (velocityX * direction) / 1000);
    },
  });
  const style = useAnimatedStyle(() => ({
    opacity: 1 - DRAG_FADE * dragProgress.get(),
    transform: [{ translateX: translateX.get() * direction }],
  }));
  function onLayout({ nativeEvent }: LayoutChangeEvent): void {
    width.current = nativeEvent.layout.width;
  }
  return { pan, style, onLayout, goTo, showsDots: enabled && dots !== null };
}
