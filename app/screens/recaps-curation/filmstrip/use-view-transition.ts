import { useEffect, useRef, useState } from 'react';
import { Animated, Easing } from 'react-native';
import {
  clock,
  hapticSelection,
  isRightToLeft,
  type TimerHandle,
  useLatestRef,
  useReduceMotion,
} from '#app/platform';
import { timing } from './motion';

export type FilmstripView = 'available' | 'recap';

const FADE_MS = 100;
const SLIDE = 12;

/** Fades the strip out, changes the view, and fades the strip back in. */
export function useFilmstripViewTransition(
  activeView: FilmstripView,
  onChangeView: (view: FilmstripView) => void,
) {
  const isMotionReduced = useReduceMotion();
  const latestOnChange = useLatestRef(onChangeView);
  const [opacity] = useState(() => new Animated.Value(1));
  const [scale] = useState(() => new Animated.Value(1));
  const [isTransitioning, setTransitioning] = useState(false);
  const running = useRef<Animated.CompositeAnimation>(null);
  const frame = useRef<TimerHandle>(undefined);

  useEffect(
    () => () => {
      running.current?.stop();
      clock().cancelFrame(frame.current);
    },
    [],
  );

  function play(animation: Animated.CompositeAnimation, onFinished: () => void): void {
    running.current = animation;
    animation.start(({ finished }) => (finished ? onFinished() : end()));
  }
  function end(): void {
    running.current = null;
    opacity.setValue(1);
    scale.setValue(1);
    setTransitioning(false);
  }
  function fadeIn(): void {
    play(
      Animated.parallel([opacity, scale].map((value) => timing(value, 1, FADE_MS, Easing.out(Easing.cubic)))),
      end,
    );
  }
  function show(view: FilmstripView): void {
    hapticSelection();
    latestOnChange.current(view);
  }

  function changeView(view: FilmstripView): void {
    if (running.current || view === activeView) return;
    if (isMotionReduced) {
      show(view);
      return;
    }
    setTransitioning(true);
    play(timing(opacity, 0, FADE_MS, Easing.in(Easing.cubic)), () => {
      show(view);
      scale.setValue(0.96);
      frame.current = clock().requestFrame(fadeIn);
    });
  }

  const translateX = opacity.interpolate({
    inputRange: [0, 1],
    outputRange: [isRightToLeft() ? -SLIDE : SLIDE, 0],
  });
  return {
    isTransitioning,
    stripStyle: { opacity, transform: [{ translateX }] },
    stackStyle: { transform: [{ scale }] },
    changeView,
  };
}
