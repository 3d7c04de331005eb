import { useEffect } from 'react';
import Animated, {
  cancelAnimation,
  Easing,
  interpolate,
  useAnimatedStyle,
  useSharedValue,
  withRepeat,
  withTiming,
} from 'react-native-reanimated';
import { type IconProps, IconTrophy } from '#app/components';
import { useReduceMotion } from '#app/platform';

const LOOP_MS = 2000;
const STEPS = [0, 0.25, 0.5, 0.75, 1];
const SCALES = [1, 1.25, 1, 1.25, 1];
const DEGREES = [0, 18, 0, -18, 0];

const winnerTrophyTestID = (choiceID: string) => `highlight-channel-poll-winner-trophy-${choiceID}`;

/** The wobbling trophy of a winning choice. */
export function WinnerTrophy({ choiceID, fillColor }: { choiceID: string } & Pick<IconProps, 'fillColor'>) {
  const reduceMotion = useReduceMotion();
  const progress = useSharedValue(0);
  useEffect(() => {
    progress.set(0);
    if (reduceMotion) return;
    progress.set(withRepeat(withTiming(1, { duration: LOOP_MS, easing: Easing.linear }), -1));
    return () => cancelAnimation(progress);
  }, [reduceMotion, progress]);
  const wobble = useAnimatedStyle(() => ({
    transform: [
      { scale: interpolate(progress.get(), STEPS, SCALES) },
      { rotate: `${interpolate(progress.get(), STEPS, DEGREES)}deg` },
    ],
  }));
  return (
    <Animated.View style={wobble} testID={winnerTrophyTestID(choiceID)}>
      <IconTrophy size={14} fillColor={fillColor} />
    </Animated.View>
  );
}
