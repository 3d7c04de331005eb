/*
 * Draws a vertical SVG gradient along the bottom edge of its parent, from fully transparent at the
 * top to 0.8 opacity at the bottom. It takes no touches and is hidden from accessibility. `hidden`
 * only sets the opacity to 0, so the gradient stays mounted.
 */
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import Svg, { Defs, LinearGradient, Rect, Stop } from 'react-native-svg';
import { useSvgId } from '#app/components';
import { BOTTOM_SCRIM_HEIGHT } from '../model';

export interface FeedBottomScrimProps {
  height?: number;
  color?: string;
  hidden?: boolean;
  testID?: string;
}

/** Darkens the lower part of a video, for the text over it. */
export const FeedBottomScrim = memo(function FeedBottomScrim({
  height = BOTTOM_SCRIM_HEIGHT,
  color = '#000000',
  hidden = false,
  testID,
}: FeedBottomScrimProps) {
  // The rectangle finds its gradient through this id, so both must use the same value.
  const id = useSvgId('feedBottomScrim');
  return (
    <View
      pointerEvents="none"
      aria-hidden
      style={[styles.scrim, { height, opacity: hidden ? 0 : 1 }]}
      testID={testID}
    >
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

/**
 * Pinned to three sides, so `height` alone decides how far up it reaches. At a height of 200, the
 * half-opaque stop lies 73 below its top.
 */
const styles = StyleSheet.create({ scrim: { position: 'absolute', left: 0, right: 0, bottom: 0 } });
