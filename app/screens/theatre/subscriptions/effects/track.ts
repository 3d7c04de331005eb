import type { ReactNode } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import { type CrashAnimationFeature, recordCrashAnimation } from '#app/telemetry';
import { runLoopWhileForegrounded } from './foreground-loop';

export type Curve = 'linear' | 'in' | 'out' | 'inOut';

export type Step =
  | { to: number; durationMs: number; curve: Curve }
  | { to: number; spring: { stiffness: number; damping: number; mass: number } };

/** How one value moves over time. Both animation engines play it. */
export interface Track {
  from: number;
  delayMs?: number;
  steps: readonly Step[];
  /** Repeats the steps while the app is in the foreground. The delay isn't repeated. */
  loops?: boolean;
  /** The name under which crash reports list each start of the animation. */
  mark?: CrashAnimationFeature;
}

export interface Pose {
  opacity?: number;
  translateY?: number;
  /** The rotation, in degrees. */
  rotation?: number;
  scale?: number;
}

export interface PlayerProps {
  /** A new object restarts the motion. */
  track: Track;
  /** The pose at a value of the track. Must be a worklet. */
  poseAt(value: number): Pose;
  /** The values between which `poseAt` counts as linear, for the built-in engine. 0 and 1 by default. */
  samples?: readonly number[];
  style?: StyleProp<ViewStyle>;
  testID?: string;
  children?: ReactNode;
}

export function styleOfPose({ opacity = 1, translateY = 0, rotation = 0, scale = 1 }: Pose) {
  'worklet';
  return { opacity, transform: [{ translateY }, { rotate: `${rotation}deg` }, { scale }] };
}

/** A loop from 0 to 1 and back. */
export const swing = (halfPeriodMs: number): Track => ({
  from: 0,
  loops: true,
  steps: [1, 0].map((to) => ({ to, durationMs: halfPeriodMs, curve: 'inOut' })),
});

/** Runs a track with an engine's `start` and `stop`, and returns the cleanup. */
export function runTrack({ loops, mark }: Track, start: () => void, stop: () => void): () => void {
  const begin = () => {
    if (mark) recordCrashAnimation(mark);
    start();
  };
  if (loops) return runLoopWhileForegrounded(begin, stop);
  begin();
  return stop;
}
