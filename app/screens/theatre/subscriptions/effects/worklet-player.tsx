/*
 * Turns a track into one Reanimated animation of a shared value, from which the style worklet
 * derives the pose. Frames therefore need no React render; a new track object reruns the effect,
 * which cancels the old animation and starts again.
 */
import { useEffect } from 'react';
import Animated, {
  cancelAnimation,
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withDelay,
  withRepeat,
  withSequence,
  withSpring,
  withTiming,
} from 'react-native-reanimated';
import { type Curve, type PlayerProps, runTrack, type Step, styleOfPose, type Track } from './track';

const easingOf = (curve: Curve) => (curve === 'linear' ? Easing.linear : Easing[curve](Easing.quad));

const animateStep = (step: Step) =>
  'spring' in step
    ? withSpring(step.to, step.spring)
    : withTiming(step.to, { duration: step.durationMs, easing: easingOf(step.curve) });

function animate({ steps, loops, delayMs = 0 }: Track) {
  // Steps play one after another. The delay wraps the repeat, so it isn't waited for between
  // rounds.
  const sequence = withSequence(...steps.map(animateStep));
  return withDelay(delayMs, loops ? withRepeat(sequence, -1) : sequence);
}

/** Plays a track with worklets on the UI thread. */
export function WorkletPlayer({ track, poseAt, style, testID, children }: PlayerProps) {
  const value = useSharedValue(track.from);
  useEffect(() => {
    const start = () => {
      // Goes back to the beginning first, since a cancelled animation leaves the value where it
      // stopped.
      value.set(track.from);
      value.set(animate(track));
    };
    return runTrack(track, start, () => cancelAnimation(value));
  }, [track, value]);
  const pose = useAnimatedStyle(() => styleOfPose(poseAt(value.get())));
  return (
    <Animated.View style={[style, pose]} testID={testID}>
      {children}
    </Animated.View>
  );
}
