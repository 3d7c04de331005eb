/*
 * Draws a faint full circle with a coloured arc on top. The arc consists of two half circles, each
 * turning behind a clip that shows one side of the ring. The shared value drives only their
 * rotation, so the countdown moves without rendering the component again.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, {
  Extrapolation,
  interpolate,
  type SharedValue,
  useAnimatedStyle,
} from 'react-native-reanimated';
import Svg, { Circle, Path } from 'react-native-svg';
import { commonColors } from '#app/components';

const SIZE = 28;
const CENTRE = SIZE / 2;
const STROKE = 2.5;
/**
 * A stroke lies half on each side of its path, so the radius is 14 - 1.25 = 12.75 to keep the line
 * inside the box.
 */
const RADIUS = CENTRE - STROKE / 2;

/**
 * The arc runs clockwise, so going from top to bottom gives the right half, and from bottom to top
 * the left.
 */
const halfCircle = (fromY: number, toY: number) =>
  `M${CENTRE} ${fromY}A${RADIUS} ${RADIUS} 0 0 1 ${CENTRE} ${toY}`;

/** Each half circle rotates out of view within its `range` of `fraction`. Right-to-left layouts don't mirror it. */
const HALVES = {
  right: { d: halfCircle(CENTRE - RADIUS, CENTRE + RADIUS), range: [0, 0.5], offset: CENTRE / 2 },
  left: { d: halfCircle(CENTRE + RADIUS, CENTRE - RADIUS), range: [0.5, 1], offset: -CENTRE / 2 },
};

interface RingProps {
  fraction: SharedValue<number>;
  color: string;
}

/** A ring that covers `fraction` of its circle, clockwise from the top. */
export function CountdownRing({ children, ...ring }: RingProps & { children?: ReactNode }) {
  return (
    <View style={styles.ring} testID="quick-cheer-pending-ring">
      <Svg width={SIZE} height={SIZE} style={StyleSheet.absoluteFill}>
        <Circle
          cx={CENTRE}
          cy={CENTRE}
          r={RADIUS}
          stroke={commonColors.opacWhite5}
          strokeWidth={STROKE}
          fill="none"
        />
      </Svg>
      <Half {...ring} side="right" />
      <Half {...ring} side="left" />
      {children}
    </View>
  );
}

function Half({ side, fraction, color }: RingProps & { side: keyof typeof HALVES }) {
  const { d, range, offset } = HALVES[side];
  // At a `fraction` of 0.75, the right half is clamped to 0 degrees and shows whole, while the
  // left is at -90 and shows its lower quarter.
  const turned = useAnimatedStyle(() => {
    const degrees = interpolate(fraction.get(), range, [-180, 0], Extrapolation.CLAMP);
    // Undoes the clip's shift, so that the half turns about the ring's centre. The shift must stay
    // ahead of the rotation, or it would turn along with it.
    return { transform: [{ translateX: -offset }, { rotate: `${degrees}deg` }] };
  });
  return (
    <View style={[styles.clip, { transform: [{ translateX: offset }] }]}>
      <Animated.View style={[styles.ring, turned]}>
        <Arc d={d} color={color} />
      </Animated.View>
    </View>
  );
}

const Arc = ({ d, color }: { d: string; color: string }) => (
  <Svg width={SIZE} height={SIZE}>
    <Path d={d} stroke={color} strokeWidth={STROKE} strokeLinecap="round" fill="none" />
  </Svg>
);

/**
 * `clip` starts in the middle of the ring, from 7 to 21 of 28, which is the same place in both
 * layout directions. The `translateX` of 7 or -7 then moves it to its side.
 */
const styles = StyleSheet.create({
  ring: { width: SIZE, height: SIZE, alignItems: 'center', justifyContent: 'center' },
  clip: {
    position: 'absolute',
    top: 0,
    start: CENTRE / 2,
    width: CENTRE,
    height: SIZE,
    alignItems: 'center',
    overflow: 'hidden',
  },
});
