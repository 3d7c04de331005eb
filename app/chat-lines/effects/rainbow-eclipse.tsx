import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, { css } from 'react-native-reanimated';
import Svg, { Path } from 'react-native-svg';
import { useTheme } from '#app/components';
import { Backdrop } from './backdrop';

const WEDGES = 48;
/** The opacities of the rings that fade the wheel's edge, outermost first. */
const FADE_OPACITIES = [0.72, 0.42, 0.18];

function rimPoint(wedge: number): string {
  const angle = (2 * Math.PI * wedge) / WEDGES;
  return `${(2 * Math.cos(angle)).toFixed(3)} ${(2 * Math.sin(angle)).toFixed(3)}`;
}

// SVG has no conic gradient. Each wedge reaches under the next one, so that no seam shows between them.
const COLOR_WHEEL = (
  <Svg width="100%" height="100%" viewBox="-1 -1 2 2">
    {Array.from({ length: WEDGES }, (_, wedge) => {
      const fill = `hsl(${(360 * wedge) / WEDGES}, 95%, 62%)`;
      return <Path key={fill} fill={fill} d={`M0 0L${rimPoint(wedge)}L${rimPoint(wedge + 1.5)}Z`} />;
    })}
  </Svg>
);

const turned = (degrees: number) => ({ transform: [{ rotate: `${degrees}deg` }] });

const styles = css.create({
  centered: { alignItems: 'center', justifyContent: 'center' },
  wheel: { position: 'absolute' },
  still: turned(72),
  spinning: {
    animationName: css.keyframes({ from: turned(0), to: turned(360) }),
    animationDuration: 4000,
    animationIterationCount: 'infinite',
    animationTimingFunction: 'linear',
  },
});

/** A turning colour wheel, which fades into the page at its edge. */
export function RainbowEclipseBackdrop({ paused, borderRadius }: { paused: boolean; borderRadius: number }) {
  const borderColor = useTheme().colors.backgroundBase;
  // As wide as the diagonal, the wheel covers the corners at every angle.
  const [side, setSide] = useState(0);
  return (
    <Backdrop
      style={[styles.centered, { borderRadius }]}
      onLayout={({ nativeEvent: { layout } }) => setSide(Math.ceil(Math.hypot(layout.width, layout.height)))}
      testID="chat-message-effect-rainbow-eclipse-backdrop"
    >
      {side > 0 && (
        <Animated.View
          style={[styles.wheel, { width: side, height: side }, paused ? styles.still : styles.spinning]}
          testID="chat-message-effect-rainbow-eclipse-conic"
        >
          {COLOR_WHEEL}
        </Animated.View>
      )}
      {FADE_OPACITIES.map((opacity, inset) => (
        <View
          key={opacity}
          style={[
            StyleSheet.absoluteFill,
            {
              margin: inset,
              borderRadius: Math.max(0, borderRadius - inset),
              borderWidth: 1,
              borderColor,
              opacity,
            },
          ]}
          testID="chat-message-effect-rainbow-eclipse-fade"
        />
      ))}
    </Backdrop>
  );
}
