import type { ReactNode } from 'react';
import Animated, { css } from 'react-native-reanimated';
import { useReduceMotion } from '#app/platform';

const at = (translateY: number) => ({ transform: [{ translateY }] });

const styles = css.create({
  centered: { alignItems: 'center', justifyContent: 'center' },
  bouncing: {
    animationName: {
      0: at(0),
      '50%': at(-7),
      '60%': at(-3.5),
      '70%': at(0),
      '80%': at(-1.25),
      '100%': at(0),
    },
    animationDuration: 600,
    animationIterationCount: 'infinite',
    animationTimingFunction: 'linear',
  },
});

export interface BounceLoopProps {
  children?: ReactNode;
  paused?: boolean;
  testID?: string;
}

/** Makes its children hop on the spot. They rest while paused and with reduce motion on. */
export function BounceLoop({ children, paused = false, testID }: BounceLoopProps) {
  const isStill = useReduceMotion() || paused;
  return (
    <Animated.View style={[styles.centered, !isStill && styles.bouncing]} testID={testID}>
      {children}
    </Animated.View>
  );
}
