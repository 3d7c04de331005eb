/*
 * Draws a ring over the whole of its parent, with a diagonal gradient for an unseen story and one
 * flat colour for a seen one, and lets touches through to what lies below.
 */
import { StyleSheet, View } from 'react-native';
import Svg, { Circle, Defs, LinearGradient, Stop } from 'react-native-svg';
import { useSvgId } from '#app/components';
import { RING_SIZE } from './morph';

const SEEN_COLOR = 'rgba(83, 83, 95, 0.50)';
/**
 * The radius is 1 less than this, because half of the stroke of 2 lies outside the circle's path
 * and would be cut off at the edge.
 */
const CENTRE = RING_SIZE / 2;

/** The ring over a creator's avatar: in colour until their story has been seen. */
export function StoryRing({ unseen }: { unseen: boolean }) {
  // On the web, ids are shared by the whole document, so rings with equal ids could pick up each
  // other's gradient.
  const id = useSvgId('storyUnseen');
  return (
    <View
      pointerEvents="none"
      style={StyleSheet.absoluteFill}
      testID={unseen ? 'story-ring-unseen' : 'story-ring-seen'}
    >
      <Svg width={RING_SIZE} height={RING_SIZE}>
        <Defs>
          <LinearGradient id={id} x1="0.17" y1="0.06" x2="0.83" y2="0.94">
            <Stop offset="31%" stopColor="#a35cf5" />
            <Stop offset="59%" stopColor="#4a7df2" />
            <Stop offset="92%" stopColor="#2cd3e8" />
            <Stop offset="100%" stopColor="#6cf0bd" />
          </LinearGradient>
        </Defs>
        <Circle
          cx={CENTRE}
          cy={CENTRE}
          r={CENTRE - 1}
          fill="none"
          strokeWidth={2}
          stroke={unseen ? `url(#${id})` : SEEN_COLOR}
        />
      </Svg>
    </View>
  );
}
