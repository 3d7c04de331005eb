import { useState } from 'react';
import { View } from 'react-native';
import Animated, { css } from 'react-native-reanimated';
import Svg, { Circle, Path, Rect } from 'react-native-svg';
import { useReduceMotion } from '#app/platform';

export const CHEST_SIZE = 64;

const BOX = { width: CHEST_SIZE, height: CHEST_SIZE, viewBox: '0 0 64 64' };
const [WOOD, DARK_WOOD, GOLD, LIGHT] = ['#1f9e9a', '#14706f', '#f5b93c', '#fff0b3'];

const lidAt = (translateY: number, degrees: number) => ({
  transform: [{ translateY }, { rotate: `${degrees}deg` }],
});
const LID_OPEN = lidAt(-12, -16);

const styles = css.create({
  chest: { width: CHEST_SIZE, height: CHEST_SIZE },
  layer: { position: 'absolute', top: 0, left: 0 },
  lidOpen: LID_OPEN,
  lidOpening: {
    animationName: { 0: lidAt(0, 0), '25%': lidAt(2, 3), '65%': lidAt(-19, -24), '100%': LID_OPEN },
    animationDuration: 550,
    animationTimingFunction: 'ease-out',
  },
  lightRising: {
    animationName: {
      0: { opacity: 0, transform: [{ scale: 0.3 }] },
      '30%': { opacity: 0, transform: [{ scale: 0.3 }] },
      '100%': { opacity: 1, transform: [{ scale: 1 }] },
    },
    animationDuration: 700,
    animationTimingFunction: 'ease-out',
  },
});

/** The Zelvane Chest. Its lid springs open, unless it mounts open or motion is reduced. Decorative. */
export function ZelvaneChestArt({ isOpen }: { isOpen: boolean }) {
  const [wasOpenOnMount] = useState(isOpen);
  const moves = !useReduceMotion() && isOpen && !wasOpenOnMount;
  return (
    <View style={styles.chest} aria-hidden testID={isOpen ? 'zelvane-chest-open' : 'zelvane-chest-closed'}>
      {isOpen && (
        <Animated.View style={[styles.layer, moves && styles.lightRising]}>
          <Svg {...BOX}>
            <Path d="M14 38 6 16h52l-8 22Z" fill={LIGHT} opacity={0.4} />
            <Path d="M13 38c6-9 32-9 38 0Z" fill={LIGHT} />
            <Path
              d="m56 4 1.5 4.5L62 10l-4.5 1.5L56 16l-1.5-4.5L50 10l4.5-1.5ZM5 24l1 3 3 1-3 1-1 3-1-3-3-1 3-1Z"
              fill={GOLD}
            />
          </Svg>
        </Animated.View>
      )}
      <Svg {...BOX} style={styles.layer}>
        <Path d="M9 37h46v20a4 4 0 0 1-4 4H13a4 4 0 0 1-4-4Z" fill={DARK_WOOD} />
        <Path d="M15 37h5v24h-5ZM44 37h5v24h-5Z" fill={GOLD} />
        <Rect x={27} y={37} width={10} height={11} rx={2} fill={GOLD} />
        <Circle cx={32} cy={42} r={2} fill={DARK_WOOD} />
      </Svg>
      <Animated.View style={[styles.layer, isOpen && styles.lidOpen, moves && styles.lidOpening]}>
        <Svg {...BOX}>
          <Path d="M9 35v-4c0-7 5-11 12-11h22c7 0 12 4 12 11v4Z" fill={WOOD} />
          <Path d="M15 21.5 20 20v15h-5ZM44 20l5 1.5V35h-5Z" fill={GOLD} />
          <Rect x={7} y={33} width={50} height={5} rx={2} fill={GOLD} />
        </Svg>
      </Animated.View>
    </View>
  );
}
