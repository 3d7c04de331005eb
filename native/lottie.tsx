import Lottie, { type AnimationObject } from 'lottie-react-native';
import { useEffect, useRef } from 'react';
import { StyleSheet } from 'react-native';
import type { LottieColorFilter, LottieHostProps } from '#app/components/lottie';

/** The phone's Lottie view. */
export function NativeLottieView({
  source,
  playing,
  loop,
  resizeMode,
  colorFilters,
  showsEnd,
  onFinish,
}: LottieHostProps) {
  const view = useRef<Lottie>(null);
  const isRunning = playing && !showsEnd;
  const wasRunning = useRef(isRunning);
  // `autoPlay` starts an animation when it loads, but turning it off pauses nothing.
  useEffect(() => {
    if (isRunning === wasRunning.current) return;
    wasRunning.current = isRunning;
    if (isRunning) view.current?.resume();
    else view.current?.pause();
  }, [isRunning]);
  return (
    <Lottie
      ref={view}
      source={source as AnimationObject}
      autoPlay={isRunning}
      progress={showsEnd ? 1 : 0}
      loop={loop}
      resizeMode={resizeMode}
      colorFilters={colorFilters as LottieColorFilter[] | undefined}
      onAnimationFinish={(isCancelled) => {
        if (!isCancelled) onFinish?.();
      }}
      style={StyleSheet.absoluteFill}
    />
  );
}
