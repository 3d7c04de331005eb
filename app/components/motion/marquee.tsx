import { type ReactNode, useEffect, useRef, useState } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import {
  cancelAnimation,
  Easing,
  ReduceMotion,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { clock, isRightToLeft, type TimerHandle, useLatestRef, useReduceMotion } from '#app/platform';
import { MarqueeStage, useMarqueeMeasure } from './marquee-stage';

const GLIDE = Easing.bezier(0.33, 0, 0.1, 1);

export interface MarqueeProps {
  children?: ReactNode;
  /** The duration of one pass, unless a speed is given. */
  durationMs?: number;
  /** The pause between passes. */
  pauseMs?: number;
  initialDelayMs?: number;
  speedPtPerSec?: number;
  /** Content up to this multiple of the container's width scrolls back and forth instead of looping. */
  pingPongMaxRatio?: number;
  /** The gap before the looping copy, as a fraction of the container's width. */
  loopGapRatio?: number;
  /** The total number of passes while mounted. */
  iterations?: number;
  style?: StyleProp<ViewStyle>;
  testID?: string;
  probeTestID?: string;
  nativeCollapsable?: boolean;
}

/** Shows one line, and scrolls it sideways when it overflows. */
export function Marquee({
  children,
  durationMs = 14_000,
  pauseMs = 1500,
  initialDelayMs = pauseMs,
  speedPtPerSec,
  pingPongMaxRatio,
  loopGapRatio,
  iterations = Number.POSITIVE_INFINITY,
  ...stage
}: MarqueeProps) {
  const measure = useMarqueeMeasure();
  const { containerWidth, contentWidth } = measure;
  const overflows = containerWidth > 0 && contentWidth > containerWidth;
  const reduceMotion = useReduceMotion();
  const moves = overflows && !reduceMotion;
  const widths = useLatestRef({ containerWidth, contentWidth });
  const offset = useSharedValue(0);
  const [repeatOffset, setRepeatOffset] = useState<number>();
  const passes = useRef(0);

  useEffect(() => {
    if (!moves) {
      offset.set(0);
      return;
    }
    let isOver = false;
    let pause: TimerHandle;
    const wait = (ms: number, next: () => void) => {
      pause = clock().setTimeout(next, ms);
    };
    const animate = (to: number, duration: number, next: () => void) => {
      // Ignore a completion callback that arrives after the cycle has stopped.
      const goOn = () => {
        if (!isOver) next();
      };
      const easing = speedPtPerSec === undefined ? GLIDE : Easing.linear;
      offset.set(
        withTiming(to, { duration, easing, reduceMotion: ReduceMotion.Never }, (finished) => {
          'worklet';
          if (finished) scheduleOnRN(goOn);
        }),
      );
    };
    const move = (to: number, distance: number, next: () => void) =>
      animate(to, speedPtPerSec === undefined ? durationMs : (distance * 1000) / speedPtPerSec, next);
    const resetsByAnimation =
      [speedPtPerSec, pingPongMaxRatio, loopGapRatio].some((given) => given !== undefined) ||
      Number.isFinite(iterations);
    const reset = (next: () => void) => {
      if (resetsByAnimation) return animate(0, 0, next);
      offset.set(0);
      next();
    };

    const endPass = () => {
      passes.current += 1;
      if (passes.current < iterations) wait(pauseMs, startPass);
      else setRepeatOffset(undefined);
    };
    const startPass = () => {
      const { containerWidth: slot, contentWidth: line } = widths.current;
      if (pingPongMaxRatio !== undefined && line <= slot * pingPongMaxRatio) {
        const distance = line - slot;
        setRepeatOffset(undefined);
        move(-distance, distance, () => wait(pauseMs, () => move(0, distance, endPass)));
        return;
      }
      const distance = line + slot * (loopGapRatio ?? 0);
      setRepeatOffset(loopGapRatio === undefined ? undefined : distance);
      move(-distance, distance, () => reset(endPass));
    };
    reset(() => {
      if (passes.current < iterations) wait(initialDelayMs, startPass);
    });
    return () => {
      isOver = true;
      clock().clearTimeout(pause);
      cancelAnimation(offset);
    };
  }, [
    moves,
    durationMs,
    pauseMs,
    initialDelayMs,
    speedPtPerSec,
    pingPongMaxRatio,
    loopGapRatio,
    iterations,
    offset,
    widths,
  ]);

  // Right-to-left text scrolls to the right.
  const direction = isRightToLeft() ? -1 : 1;
  const contentStyle = useAnimatedStyle(() => ({
    transform: [{ translateX: moves ? offset.get() * direction : 0 }],
  }));
  return (
    <MarqueeStage
      {...stage}
      measure={measure}
      pinWidth={overflows}
      repeatOffset={moves ? repeatOffset : undefined}
      contentStyle={contentStyle}
    >
      {children}
    </MarqueeStage>
  );
}
