/*
 * Plays a single card flip from a reward to its badge and back. One shared value runs from 0 to 1
 * and drives the horizontal scale of two stacked faces, so that one is hidden whenever the other
 * is wide. A badge not yet evolved appears as a silhouette.
 */
import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, {
  cancelAnimation,
  Easing,
  interpolate,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated';
import { CoreImage, radii, useTheme } from '#app/components';
import { useReduceMotion } from '#app/platform';
import { silhouetteStyle } from '../views';
import { REWARD_ICON_SIZE } from './reward-rows';

const FLIP = { duration: 3200, easing: Easing.bezier(0.4, 0, 0.2, 1) };
/** The scale of a hidden face. Not 0, which makes the transform singular. */
const EDGE_ON = 0.001;

const styles = StyleSheet.create({
  box: { width: REWARD_ICON_SIZE, height: REWARD_ICON_SIZE },
  face: { ...StyleSheet.absoluteFill, borderRadius: radii.small, overflow: 'hidden' },
  image: { width: '100%', height: '100%' },
});

interface FlipBadgeProps {
  rewardURL: string;
  badgeURL: string;
  isEvolved: boolean;
  name: string;
}

/** Turns the reward over once, on mount, to show the badge that it evolves into. */
export function FlipBadge({ rewardURL, badgeURL, isEvolved, name }: FlipBadgeProps) {
  const reduceMotion = useReduceMotion();
  // A black silhouette needs a lighter ground than the dark theme's sheet.
  const ground = { backgroundColor: useTheme().colors.backgroundElevation2 };
  const flip = useSharedValue(0);
  useEffect(() => {
    // With reduced motion the value stays at 0, the front has no animated style and the back isn't
    // rendered, so just the reward shows.
    if (reduceMotion) return;
    flip.set(withTiming(1, FLIP));
    return () => cancelAnimation(flip);
  }, [flip, reduceMotion]);

  // The front narrows until 0.25, stays hidden until 0.75 and widens again, so the flip ends on
  // the reward.
  const front = useAnimatedStyle(() => ({
    transform: [{ scaleX: interpolate(flip.get(), [0, 0.25, 0.75, 1], [1, EDGE_ON, EDGE_ON, 1]) }],
  }));
  // The back opens between 0.25 and 0.75, widest at 0.5. Without the clamp its slope would run on
  // outside that range, to about -0.998 at 0: a mirrored badge covering the reward.
  const back = useAnimatedStyle(() => ({
    transform: [{ scaleX: interpolate(flip.get(), [0.25, 0.5, 0.75], [EDGE_ON, 1, EDGE_ON], 'clamp') }],
  }));
  return (
    <View style={styles.box}>
      <Animated.View key={String(reduceMotion)} style={[styles.face, !reduceMotion && front]}>
        <CoreImage src={rewardURL} alt={name} style={styles.image} />
      </Animated.View>
      {!reduceMotion && (
        <Animated.View style={[styles.face, ground, back]}>
          <CoreImage
            src={badgeURL}
            alt=""
            style={[styles.image, !isEvolved && silhouetteStyle]}
            testID="evolution-drop-card-evolved-badge"
          />
        </Animated.View>
      )}
    </View>
  );
}
