import { StyleSheet, View } from 'react-native';
import Animated, { css } from 'react-native-reanimated';
import Svg, { Path } from 'react-native-svg';
import { commonColors } from '#app/components';
import { useReduceMotion } from '#app/platform';

export type CastStatus = 'available' | 'connecting' | 'connected';

const VIEW_BOX = '0 0 20 20';
const FRAME =
  'M2 6.5V5a2 2 0 0 1 2-2h12a2 2 0 0 1 2 2v10a2 2 0 0 1-2 2h-3.5a1 1 0 0 1 0-2H16V5H4v1.5a1 1 0 0 1-2 0';
const DOT = 'M2 15a2 2 0 0 1 2 2H2z';
const INNER_ARC = 'M2.5 12A4.5 4.5 0 0 1 7 16.5a.5.5 0 0 1-1 0A3.5 3.5 0 0 0 2.5 13a.5.5 0 0 1 0-1';
const OUTER_ARC = 'M2.5 9a7.5 7.5 0 0 1 7.5 7.5a.5.5 0 0 1-1 0A6.5 6.5 0 0 0 2.5 10a.5.5 0 0 1 0-1';
const SCREEN = 'M6 7h8v6h-2.83A10 10 0 0 0 6 7.83z';

const DIM = { opacity: 0.3 };
const LIT = { opacity: 1 };
const LOOP = {
  animationDuration: 1600,
  animationIterationCount: 'infinite',
  animationTimingFunction: 'linear',
} as const;

const pulses = css.create({
  inner: { ...LOOP, animationName: { 0: DIM, '33%': DIM, '33.1%': LIT, '100%': LIT } },
  outer: { ...LOOP, animationName: { 0: DIM, '66%': DIM, '66.1%': LIT, '100%': LIT } },
});

const ARCS = [
  { path: INNER_ARC, pulse: pulses.inner },
  { path: OUTER_ARC, pulse: pulses.outer },
];

interface CastStatusIconProps {
  status: CastStatus;
  /** Whether the icon is visible. The arcs pulse only then. */
  visible?: boolean;
  size?: number;
  color?: string;
  testID?: string;
}

/** The cast glyph. Its arcs light up in turn while connecting; its screen is filled once connected. */
export function CastStatusIcon(props: CastStatusIconProps) {
  const { status, visible = true, size = 24, color = commonColors.white, testID } = props;
  const isPulsing = !useReduceMotion() && visible;
  const isConnecting = status === 'connecting';
  const box = { width: size, height: size };
  return (
    <View style={box} pointerEvents="none" aria-hidden testID={testID}>
      <Svg {...box} viewBox={VIEW_BOX} fill={color}>
        <Path d={FRAME} />
        <Path d={DOT} />
        {!isConnecting && ARCS.map(({ path }) => <Path key={path} d={path} />)}
        {status === 'connected' && <Path d={SCREEN} testID="cast-icon-screen" />}
      </Svg>
      {isConnecting &&
        ARCS.map(({ path, pulse }) => (
          <Animated.View key={path} style={[StyleSheet.absoluteFill, DIM, isPulsing && pulse]}>
            <Svg {...box} viewBox={VIEW_BOX} fill={color}>
              <Path d={path} />
            </Svg>
          </Animated.View>
        ))}
    </View>
  );
}
