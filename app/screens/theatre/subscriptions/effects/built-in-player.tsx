/*
 * Drives one animated value along a track and derives opacity, offset, rotation and scale from it
 * by interpolation. The effect owns the running animation and hands its start and stop to
 * `runTrack`. The pose is built apart from it, so a new `poseAt` changes the picture without
 * restarting the track.
 */
import { useEffect, useMemo, useState } from 'react';
import { Animated, Easing, Platform } from 'react-native';
import { clampAnimationDurationMs } from '#app/components';
import { type PlayerProps, runTrack, type Step, type Track } from './track';

const DRIVER = { useNativeDriver: Platform.OS !== 'web', isInteraction: false };
/**
 * Two points are enough for a pose that is linear in the value. Interpolation extends past them,
 * so a scale of 1.12 still comes out as 1.12.
 */
const LINEAR_SAMPLES = [0, 1];

function animateStep(value: Animated.Value, step: Step) {
  if ('spring' in step) return Animated.spring(value, { ...DRIVER, ...step.spring, toValue: step.to });
  return Animated.timing(value, {
    ...DRIVER,
    toValue: step.to,
    duration: clampAnimationDurationMs(step.durationMs),
    easing: step.curve === 'linear' ? Easing.linear : Easing[step.curve](Easing.quad),
  });
}

/**
 * The delay is a timing of zero length outside the loop, so it passes once and not before each
 * round.
 */
function animate(value: Animated.Value, { from, steps, loops, delayMs = 0 }: Track) {
  const wait = Animated.timing(value, { ...DRIVER, toValue: from, duration: 0, delay: delayMs });
  const sequence = Animated.sequence(steps.map((step) => animateStep(value, step)));
  return Animated.sequence([wait, loops ? Animated.loop(sequence) : sequence]);
}

/** Plays a track with React Native's Animated. The native driver can't call `poseAt`, so it gets a table. */
export function BuiltInPlayer({
  track,
  poseAt,
  samples = LINEAR_SAMPLES,
  style,
  testID,
  children,
}: PlayerProps) {
  const [value] = useState(() => new Animated.Value(track.from));
  useEffect(() => {
    let running: Animated.CompositeAnimation | undefined;
    const start = () => {
      // Each start plays from the beginning, also after a stop halfway.
      value.setValue(track.from);
      running = animate(value, track);
      running.start();
    };
    return runTrack(track, start, () => {
      running?.stop();
      running = undefined;
    });
  }, [track, value]);

  const pose = useMemo(() => {
    const poses = samples.map((sample) => poseAt(sample));
    const through = <T extends number | string>(outputRange: T[]) =>
      value.interpolate({ inputRange: [...samples], outputRange });
    // Fields that a pose omits get neutral values, so `asScale` leaves opacity at 1 and does not
    // move or turn the view.
    return {
      opacity: through(poses.map(({ opacity = 1 }) => opacity)),
      transform: [
        { translateY: through(poses.map(({ translateY = 0 }) => translateY)) },
        { rotate: through(poses.map(({ rotation = 0 }) => `${rotation}deg`)) },
        { scale: through(poses.map(({ scale = 1 }) => scale)) },
      ],
    };
  }, [value, poseAt, samples]);

  return (
    <Animated.View style={[style, pose]} testID={testID}>
      {children}
    </Animated.View>
  );
}
