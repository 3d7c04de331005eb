import { useAnimatedStyle, useSharedValue, withSequence, withSpring } from 'react-native-reanimated';

const SPRING = { stiffness: 1500, damping: 15.5, mass: 1 };

/** A quick grow and tilt, and back. A shared value stops its animation when it unmounts. */
export function useReactionPop() {
  const pop = useSharedValue(0);
  const popStyle = useAnimatedStyle(() => ({
    transform: [{ scale: 1 + 0.2 * pop.get() }, { rotate: `${-14 * pop.get()}deg` }],
  }));
  function playPop(): void {
    pop.set(0);
    pop.set(withSequence(withSpring(1, SPRING), withSpring(0, SPRING)));
  }
  return { popStyle, playPop };
}
