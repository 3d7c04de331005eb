import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import Svg, { Defs, LinearGradient, Rect, Stop } from 'react-native-svg';
import { useSvgId } from '../hooks';

export interface GradientScrimProps {
  height: number;
  /** The edge of the parent at which the scrim is darkest. */
  edge?: 'top' | 'bottom';
  color?: string;
}

/** Darkens one edge of a video or an image, for the text over it. */
export const GradientScrim = memo(function GradientScrim({
  height,
  edge = 'bottom',
  color = '#000000',
}: GradientScrimProps) {
  const id = useSvgId('gradientScrim');
  return (
    <View pointerEvents="none" aria-hidden style={[styles.scrim, styles[edge], { height }]}>
      <Svg width="100%" height="100%">
        <Defs>
          <LinearGradient id={id} x1="0" y1="0" x2="0" y2="1">
            <Stop offset="0%" stopColor={color} stopOpacity={0} />
            <Stop offset="36.5%" stopColor={color} stopOpacity={0.5} />
            <Stop offset="100%" stopColor={color} stopOpacity={0.8} />
          </LinearGradient>
        </Defs>
        <Rect width="100%" height="100%" fill={`url(#${id})`} />
      </Svg>
    </View>
  );
});

const styles = StyleSheet.create({
  scrim: { position: 'absolute', left: 0, right: 0 },
  bottom: { bottom: 0 },
  top: { top: 0, transform: [{ scaleY: -1 }] },
});
