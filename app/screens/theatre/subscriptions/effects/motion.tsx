import { View } from 'react-native';
import type { AnimationEngine } from '#app/components';
import { useReduceMotion } from '#app/platform';
import { BuiltInPlayer } from './built-in-player';
import { type PlayerProps, type Pose, styleOfPose } from './track';
import { WorkletPlayer } from './worklet-player';

export const useIsStill = (engine: AnimationEngine): boolean => useReduceMotion() || engine === 'none';

interface MotionProps extends PlayerProps {
  engine: AnimationEngine;
  /** The pose without motion. By default, that in which the track ends. */
  stillPose?: Pose;
}

/** A view that one track moves. Nest several to combine them: scales and opacities multiply. */
export function Motion({ engine, stillPose, ...props }: MotionProps) {
  const isStill = useIsStill(engine);
  if (!isStill) return engine === 'built-in' ? <BuiltInPlayer {...props} /> : <WorkletPlayer {...props} />;
  const { track, poseAt, style, testID, children } = props;
  const pose = stillPose ?? poseAt(track.steps.at(-1)?.to ?? track.from);
  return (
    <View style={[style, styleOfPose(pose)]} testID={testID}>
      {children}
    </View>
  );
}

export function asOpacity(opacity: number): Pose {
  'worklet';
  return { opacity };
}

export function asScale(scale: number): Pose {
  'worklet';
  return { scale };
}

export function asRotation(rotation: number): Pose {
  'worklet';
  return { rotation };
}
