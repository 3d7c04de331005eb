import { memo } from 'react';
import { View } from 'react-native';
import Animated, { useAnimatedStyle } from 'react-native-reanimated';
import type { ConfettiItem } from './field';
import { phasedFall } from './timing';

/** One piece. It rides on a lane as high as the overlay, so it falls by percentages and nothing is measured. */
export const ConfettiParticle = memo(function ConfettiParticle({ config, fall }: ConfettiItem) {
  const { color, width, height, isRound, left, lead, trail, phase, sway, turns } = config;
  const motion = useAnimatedStyle(() => {
    const position = phasedFall(fall.get(), phase);
    const angle = position * turns * 2 * Math.PI;
    return {
      opacity: position === 0 ? 0 : Math.min(1, (1 - position) * 8),
      transform: [
        { translateY: `${(position * (lead + 1 + trail) - lead) * 100}%` },
        { translateX: Math.sin(angle) * sway },
        { rotate: `${angle}rad` },
        // Looks like paper flipping over.
        { scaleX: 0.65 + 0.35 * Math.cos(angle * 2) },
      ],
    };
  });
  const lane = {
    position: 'absolute',
    top: -height,
    left: `${left}%`,
    height: '100%',
    transformOrigin: `50% ${Math.round(height / 2)}px`,
  } as const;
  return (
    <Animated.View style={[lane, motion]}>
      <View style={{ width, height, borderRadius: isRound ? width / 2 : 1, backgroundColor: color }} />
    </Animated.View>
  );
});
