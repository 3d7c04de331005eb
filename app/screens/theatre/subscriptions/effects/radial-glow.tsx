/*
 * Draws a soft disc of light and makes it pulse. One value from the track drives both opacity and
 * scale, so the glow is largest when it is brightest. The disc is separate from the pulse because
 * the emote card puts it under its own tracks. Without motion, a fixed resting pose replaces the
 * track's end.
 */
import { StyleSheet, View } from 'react-native';
import Svg, { Circle, Defs, RadialGradient, Stop } from 'react-native-svg';
import type { TierNumber } from '#app/commerce/subscriptions';
import { type AnimationEngine, useSvgId } from '#app/components';
import { Motion } from './motion';
import { type Pose, swing, type Track } from './track';

const RADIAL_GLOW_MIN_OPACITY = 0.45;
const RADIAL_GLOW_MAX_OPACITY = 0.9;
const RADIAL_GLOW_RESTING_OPACITY = 0.7;
const RADIAL_GLOW_MIN_SCALE = 1;
const RADIAL_GLOW_MAX_SCALE = 1.3;
/**
 * The size of the pulsing disc and also the drawing's own units. Elsewhere the disc scales to its
 * parent.
 */
const SIDE = 180;

/**
 * Made once for the module, so renders pass the same track and the pulse isn't restarted.
 */
const PULSE: Track = { ...swing(1600), mark: 'sub_pulse' };
/**
 * Its opacity lies between the two extremes, so a still glow is neither at its faintest nor at its
 * brightest.
 */
const RESTING: Pose = { opacity: RADIAL_GLOW_RESTING_OPACITY, scale: RADIAL_GLOW_MIN_SCALE };

/**
 * Halfway, at 0.5, the opacity is 0.675 and the scale 1.15. Both are linear in the pulse, so the
 * built-in player needs no denser samples.
 */
function glowAt(pulse: number): Pose {
  'worklet';
  return {
    opacity: RADIAL_GLOW_MIN_OPACITY + (RADIAL_GLOW_MAX_OPACITY - RADIAL_GLOW_MIN_OPACITY) * pulse,
    scale: RADIAL_GLOW_MIN_SCALE + (RADIAL_GLOW_MAX_SCALE - RADIAL_GLOW_MIN_SCALE) * pulse,
  };
}

export const tierAccentColor = (tier: TierNumber): string => (tier === 3 ? '#ffcd4d' : '#e29bff');

export interface TierEffectProps {
  tier: TierNumber;
  engine: AnimationEngine;
  testID?: string;
}

/** A disc in the tier's colour that fades towards its edge. Fills its parent. */
export function RadialGlowDisc({ tier }: { tier: TierNumber }) {
  // The circle finds its gradient by id, and several discs can be on screen at once, one for each
  // emote card.
  const id = useSvgId('tsm-radial-glow');
  const color = tierAccentColor(tier);
  return (
    <Svg width="100%" height="100%" viewBox={`0 0 ${SIDE} ${SIDE}`}>
      <Defs>
        <RadialGradient id={id} cx="50%" cy="50%" r="50%">
          <Stop offset={0} stopColor={color} stopOpacity={1} />
          <Stop offset={1} stopColor={color} stopOpacity={0} />
        </RadialGradient>
      </Defs>
      <Circle cx={SIDE / 2} cy={SIDE / 2} r={SIDE / 2} fill={`url(#${id})`} />
    </Svg>
  );
}

/** A glow that pulses in the centre of its parent. */
export function RadialGlowPulse({ tier, engine, testID }: TierEffectProps) {
  return (
    <View style={styles.layer} pointerEvents="none" aria-hidden>
      <Motion
        engine={engine}
        track={PULSE}
        poseAt={glowAt}
        stillPose={RESTING}
        style={styles.disc}
        testID={testID && `${testID}-radial-glow`}
      >
        <RadialGlowDisc tier={tier} />
      </Motion>
    </View>
  );
}

const styles = StyleSheet.create({
  layer: { ...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center' },
  disc: { width: SIDE, height: SIDE },
});
