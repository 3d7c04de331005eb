import { type ReactNode, useEffect, useRef } from 'react';
import { StyleSheet, type ViewStyle } from 'react-native';
import Animated, {
  cancelAnimation,
  clamp,
  type DerivedValue,
  Easing,
  interpolate,
  useAnimatedStyle,
  useDerivedValue,
  useSharedValue,
  withRepeat,
  withTiming,
} from 'react-native-reanimated';
import { TROVIK_SETTLE_TRAVEL_MS } from '../model';
import type { TrovikActiveHit } from './hit-feedback';
import {
  STILL_TRACK,
  TROVIK_IDLE_RESUME_TRACK,
  TROVIK_IDLE_TRACK,
  TROVIK_MAX_SWING_DEG,
  trovikHitOffsetTrack,
  trovikHitSwingDirection,
  trovikSettleEasing,
  WIND_UP_MS,
} from './swing-tracks';

const playThrough = (duration: number) => withTiming(1, { duration, easing: Easing.linear });

function useTrackPlayer() {
  const track = useSharedValue(STILL_TRACK);
  const progress = useSharedValue(0);
  const angle = useDerivedValue(() => {
    const { inputRange, degrees } = track.get();
    return interpolate(progress.get(), inputRange, degrees);
  });
  return { track, progress, angle };
}

function useIdleAngle(isStill: boolean): DerivedValue<number> {
  const { track, progress, angle } = useTrackPlayer();
  const hasRested = useRef(false);
  useEffect(() => {
    hasRested.current ||= isStill;
    const sway = hasRested.current ? TROVIK_IDLE_RESUME_TRACK : TROVIK_IDLE_TRACK;
    track.set(isStill ? STILL_TRACK : sway);
    progress.set(0);
    if (!isStill) progress.set(withRepeat(playThrough(sway.durationMs), -1));
    return () => cancelAnimation(progress);
  }, [isStill, track, progress]);
  return angle;
}

function useHitAngle(hit: TrovikActiveHit | null): DerivedValue<number> {
  const { track, progress, angle } = useTrackPlayer();
  /** What is left of an interrupted swing. It runs out during the next wind-up, so that the prize never jumps. */
  const carried = useSharedValue(0);
  useEffect(() => {
    const swing = hit ? trovikHitOffsetTrack(hit.tier, trovikHitSwingDirection(hit.nonce)) : STILL_TRACK;
    carried.set(carried.get() + angle.get());
    carried.set(withTiming(0, { duration: WIND_UP_MS }));
    progress.set(0);
    track.set(swing);
    progress.set(playThrough(swing.durationMs));
    return () => {
      cancelAnimation(progress);
      cancelAnimation(carried);
    };
  }, [hit, track, progress, angle, carried]);
  return useDerivedValue(() => angle.get() + carried.get());
}

interface SwingInputs {
  hit: TrovikActiveHit | null;
  /** Brings the prize to rest, where the break clip starts. */
  settles: boolean;
  reduceMotion: boolean;
}

/** The prize's angle in degrees: the idle sway plus the latest hit's swing. It changes without a render. */
export function useTrovikSwingRotation({ hit, settles, reduceMotion }: SwingInputs): DerivedValue<number> {
  const idle = useIdleAngle(reduceMotion);
  const swing = useHitAngle(reduceMotion ? null : hit);
  const settled = useSharedValue(0);
  useEffect(() => {
    settled.set(
      settles ? withTiming(1, { duration: TROVIK_SETTLE_TRAVEL_MS, easing: trovikSettleEasing }) : 0,
    );
    return () => cancelAnimation(settled);
  }, [settles, settled]);
  return useDerivedValue(
    () => clamp(idle.get() + swing.get(), -TROVIK_MAX_SWING_DEG, TROVIK_MAX_SWING_DEG) * (1 - settled.get()),
  );
}

interface TrovikSwingLayerProps {
  rotation: DerivedValue<number>;
  transformOrigin: ViewStyle['transformOrigin'];
  testID?: string;
  children: ReactNode;
}

export function TrovikSwingLayer({ rotation, transformOrigin, ...rest }: TrovikSwingLayerProps) {
  const turn = useAnimatedStyle(() => ({ transform: [{ rotate: `${rotation.get()}deg` }] }));
  return <Animated.View {...rest} style={[StyleSheet.absoluteFill, { transformOrigin }, turn]} />;
}
