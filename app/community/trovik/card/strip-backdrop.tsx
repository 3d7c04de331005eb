import { StyleSheet, View } from 'react-native';
import Animated, { type DerivedValue, interpolate, useAnimatedStyle } from 'react-native-reanimated';
import { CoreImage } from '#app/components';
import { EASE_OUT, useRunProgress } from '../../zelvane/motion';
import { GradientFill } from '../../zelvane/paint';
import type { TrovikDamageState, TrovikHitTier } from '../model';
import { ART_BOX_STYLE, ART_PIVOT, type TrovikActiveHit, TrovikSwingLayer } from '../prize';
import { TrovikDamageFill } from './fills';
import { CARD_BORDER_PX } from './metrics';

const ART_BLUR_RADIUS = 6;
const PULSE_MS = 500;
const PULSE_STOPS = ['#ffffff00', '#ffffff', '#ffffff00'].map((color, index) => ({
  offset: index / 2,
  color,
}));
const PULSE_OPACITY: Record<TrovikHitTier, number> = { SWING: 0.5, WHACK: 0.65, SLAM: 0.8, SMASH: 0.95 };

interface TrovikStripBackdropProps {
  damageState: TrovikDamageState;
  activeHit: TrovikActiveHit | null;
  reduceMotion: boolean;
  rotation: DerivedValue<number>;
  still: string;
}

/** Covers the prize with a blurred copy of itself, so that it seems to swing behind frosted glass. */
export function TrovikStripBackdrop(props: TrovikStripBackdropProps) {
  const { damageState, activeHit, reduceMotion, rotation, still } = props;
  return (
    <View style={styles.backdrop} aria-hidden>
      <TrovikDamageFill damageState={damageState} />
      {activeHit && <TrovikHitPulse key={activeHit.nonce} hit={activeHit} reduceMotion={reduceMotion} />}
      <View style={styles.art}>
        <TrovikSwingLayer rotation={rotation} transformOrigin={ART_PIVOT}>
          <CoreImage
            src={still}
            alt=""
            resizeMode="contain"
            blurRadius={ART_BLUR_RADIUS}
            fadeDuration={0}
            style={styles.still}
          />
        </TrovikSwingLayer>
      </View>
    </View>
  );
}

/** A flash that spreads from the rope. With reduced motion it is a steady tint for as long as the hit is active. */
function TrovikHitPulse({ hit, reduceMotion }: { hit: TrovikActiveHit; reduceMotion: boolean }) {
  const peak = PULSE_OPACITY[hit.tier];
  const progress = useRunProgress({ durationMs: reduceMotion ? 0 : PULSE_MS, curve: EASE_OUT });
  const flash = useAnimatedStyle(() => ({
    opacity: reduceMotion ? peak / 2 : interpolate(progress.get(), [0, 0.5, 1], [peak, peak, 0]),
    transform: [{ scaleX: interpolate(progress.get(), [0, 0.6, 1], [0.2, 1.6, 2]) }],
  }));
  return (
    <Animated.View style={[StyleSheet.absoluteFill, flash]} testID="highlight-trovik-hit-pulse">
      <GradientFill stops={PULSE_STOPS} />
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  backdrop: { ...StyleSheet.absoluteFill, overflow: 'hidden', pointerEvents: 'none' },
  // Faint, so that the callout stays readable over it.
  art: { ...ART_BOX_STYLE, top: -CARD_BORDER_PX, opacity: 0.5 },
  still: { width: '100%', height: '100%' },
});
