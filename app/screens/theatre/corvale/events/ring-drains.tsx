import { Animated as BuiltIn, StyleSheet, View } from 'react-native';
import Animated, { useAnimatedProps } from 'react-native-reanimated';
import Svg, { Circle, Path } from 'react-native-svg';
import type { EventsBarCountdown } from '#app/community/events-bar';
import { TIMELINE_DIRECTION, vexoraPurple } from '#app/components';
import { useBuiltInDrain, useLibraryDrain } from './drain';
import { RING_SIZE } from './metrics';

const STROKE_WIDTH = 3;
const CENTER = RING_SIZE / 2;
const RADIUS = CENTER - STROKE_WIDTH / 2;
const CIRCUMFERENCE = 2 * Math.PI * RADIUS;
const STROKE = { stroke: vexoraPurple.purple8, strokeWidth: STROKE_WIDTH, fill: 'none' };

const halfCircle = (fromY: number, toY: number) =>
  `M ${CENTER} ${fromY} A ${RADIUS} ${RADIUS} 0 0 1 ${CENTER} ${toY}`;

/** Each half turns out of its window while the fraction passes through its `range`. */
const HALVES = [
  { x: 0, range: [0.5, 1], path: halfCircle(CENTER + RADIUS, CENTER - RADIUS) },
  { x: CENTER, range: [0, 0.5], path: halfCircle(CENTER - RADIUS, CENTER + RADIUS) },
];

interface RingDrainProps {
  countdown: EventsBarCountdown | null;
  testID: string;
}

/** A draining stroke of two rotating half circles: the built-in driver animates transforms, but no SVG props. */
export function HalfRingDrain({ countdown, testID }: RingDrainProps) {
  const fraction = useBuiltInDrain(countdown, 'ebar_ring');
  return (
    <View style={styles.ring} pointerEvents="none" testID={testID}>
      {HALVES.map(({ x, range, path }) => {
        const outputRange = ['-180deg', '0deg'];
        const rotate = fraction.interpolate({ inputRange: range, outputRange, extrapolate: 'clamp' });
        return (
          <View key={x} style={[styles.window, { left: x }]}>
            <BuiltIn.View style={[styles.ring, { left: -x, transform: [{ rotate }] }]}>
              <Svg width={RING_SIZE} height={RING_SIZE}>
                <Path d={path} {...STROKE} />
              </Svg>
            </BuiltIn.View>
          </View>
        );
      })}
    </View>
  );
}

const AnimatedCircle = Animated.createAnimatedComponent(Circle);

export function LibraryRingDrain({ countdown, testID }: RingDrainProps) {
  const fraction = useLibraryDrain(countdown, 'ebar_ring');
  const dash = useAnimatedProps(() => ({ strokeDashoffset: CIRCUMFERENCE * (1 - fraction.get()) }));
  return (
    <View style={[styles.ring, styles.fromTop]} pointerEvents="none" testID={testID}>
      <Svg width={RING_SIZE} height={RING_SIZE}>
        <AnimatedCircle
          cx={CENTER}
          cy={CENTER}
          r={RADIUS}
          strokeDasharray={[CIRCUMFERENCE, CIRCUMFERENCE]}
          animatedProps={dash}
          {...STROKE}
        />
      </Svg>
    </View>
  );
}

const styles = StyleSheet.create({
  ring: { position: 'absolute', top: 0, width: RING_SIZE, height: RING_SIZE, ...TIMELINE_DIRECTION },
  window: { position: 'absolute', width: CENTER, height: RING_SIZE, overflow: 'hidden' },
  fromTop: { transform: [{ rotate: '-90deg' }] },
});
