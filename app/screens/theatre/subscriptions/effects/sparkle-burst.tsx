/*
 * Draws twelve small rotated squares in a circle and plays two tracks on them. The inner motion
 * scales and reveals the ring, while the outer one later takes the opacity of the whole down to 0.
 * Both tracks are module constants, because a new track object would restart the motion.
 */
import { StyleSheet, View } from 'react-native';
import { asOpacity, Motion, useIsStill } from './motion';
import { type TierEffectProps, tierAccentColor } from './radial-glow';
import type { Pose, Track } from './track';

const SPARKLE_SIZE = 8;
const SPARKLE_COUNT = 12;
const RADIUS = 34;
/**
 * The offsets in PLACES run from 0 to 68 and a sparkle is 8 wide, so the box is 76.
 */
const SIDE = 2 * RADIUS + SPARKLE_SIZE;

const BURST: Track = {
  from: 0,
  delayMs: 800,
  steps: [{ to: 1, durationMs: 700, curve: 'out' }],
  mark: 'sub_burst',
};
/**
 * The burst ends at 800 + 700 = 1500 ms, so the full ring stands for 200 ms before this starts.
 */
const FADE: Track = { from: 1, delayMs: 1700, steps: [{ to: 0, durationMs: 600, curve: 'in' }] };

const PLACES = Array.from({ length: SPARKLE_COUNT }, (_, index) => {
  const angle = (index / SPARKLE_COUNT) * 2 * Math.PI;
  // Index 0 lies at the end edge (start 68, top 34), index 3 at the bottom (start 34, top 68).
  return { key: index, start: RADIUS * (1 + Math.cos(angle)), top: RADIUS * (1 + Math.sin(angle)) };
});

// Scaling the whole ring moves each sparkle outwards and grows it, with one animated view.
function ringAt(burst: number): Pose {
  'worklet';
  return { scale: burst, opacity: burst };
}

/** A ring of sparkles that bursts once and fades. Renders nothing without motion. */
export function SparkleBurst({ tier, engine, testID }: TierEffectProps) {
  if (useIsStill(engine)) return null;
  const backgroundColor = tierAccentColor(tier);
  return (
    <View style={styles.anchor} pointerEvents="none" aria-hidden testID={testID && `${testID}-sparkles`}>
      <Motion engine={engine} track={FADE} poseAt={asOpacity}>
        <Motion engine={engine} track={BURST} poseAt={ringAt} style={styles.ring}>
          {PLACES.map(({ key, ...place }) => (
            <View key={key} style={[styles.sparkle, place, { backgroundColor }]} />
          ))}
        </Motion>
      </Motion>
    </View>
  );
}

const styles = StyleSheet.create({
  anchor: { position: 'absolute', start: '50%', top: '40%', marginStart: -SIDE / 2, marginTop: -SIDE / 2 },
  ring: { width: SIDE, height: SIDE },
  sparkle: {
    position: 'absolute',
    width: SPARKLE_SIZE,
    height: SPARKLE_SIZE,
    borderRadius: 1,
    transform: [{ rotate: '45deg' }],
  },
});
