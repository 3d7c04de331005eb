import { type ReactNode, useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, {
  cancelAnimation,
  type DerivedValue,
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated';
import { CoreImage } from '#app/components';
import { TransparentVideo } from '#app/components/transparent-video';
import { TROVIK_RETRACT_TRAVEL_MS, type TrovikDamageState } from '../model';
import type { TrovikBreakMedia } from './break-media';
import { TrovikConfetti } from './confetti';
import {
  trovikEscalationConfetti,
  trovikHitConfettiCount,
  trovikHitConfettiSpreadPx,
} from './confetti-field';
import {
  ART_BOX_SIZE_PX,
  ART_ROPE_CENTRE_X_PX,
  ART_STILL_HEIGHT_PX,
  ART_SWING_SIDE_SLACK_PX,
  ART_TOP_CROP_PX,
  ART_VISIBLE_HEIGHT_PX,
} from './geometry';
import type { TrovikHitFeedback } from './hit-feedback';
import { TrovikHitMarker } from './hit-marker';
import { TROVIK_BREAK_VIDEO } from './media';
import { TrovikSwingLayer } from './swing';

/** The point around which the prize swings: the top of its rope. */
export const ART_PIVOT: [x: number, y: number, z: number] = [ART_ROPE_CENTRE_X_PX, 0, 0];

/** Centres the art's box under the card's top edge. */
export const ART_BOX_STYLE = {
  alignSelf: 'center',
  flexShrink: 0,
  width: ART_BOX_SIZE_PX,
  height: ART_BOX_SIZE_PX,
  marginTop: -ART_TOP_CROP_PX,
} as const;

interface TrovikArtBoxProps {
  hoisting: boolean;
  reduceMotion: boolean;
  children: ReactNode;
}

/** Holds the art, and lifts it out of view for good. With reduced motion it stays where it mounted. */
function TrovikArtBox({ hoisting, reduceMotion, children }: TrovikArtBoxProps) {
  const offset = useSharedValue(hoisting && reduceMotion ? -ART_STILL_HEIGHT_PX : 0);
  useEffect(() => {
    if (!hoisting || reduceMotion) return;
    offset.set(withTiming(-ART_STILL_HEIGHT_PX, { duration: TROVIK_RETRACT_TRAVEL_MS, easing: Easing.quad }));
    return () => cancelAnimation(offset);
  }, [hoisting, reduceMotion, offset]);
  const lift = useAnimatedStyle(() => ({ transform: [{ translateY: offset.get() }] }));
  return (
    <Animated.View style={[ART_BOX_STYLE, lift]} testID="highlight-trovik-art">
      {children}
    </Animated.View>
  );
}

interface TrovikPrizeArtProps extends Omit<TrovikArtBoxProps, 'children'> {
  still: string;
  media: TrovikBreakMedia;
  rotation: DerivedValue<number>;
}

/** The prize on its rope, and the clip in which it bursts. It overhangs the banner and takes no touches. */
export function TrovikPrizeArt({ still, media, rotation, hoisting, reduceMotion }: TrovikPrizeArtProps) {
  const { showsStill, mountsBreakVideo, playsBreakVideo } = media;
  // With reduced motion a burst shows only its end: the prize is gone.
  if (reduceMotion && playsBreakVideo) return null;
  return (
    <View style={styles.overhang} aria-hidden>
      <View style={styles.crop}>
        {/* Without motion only a new box starts out hoisted. */}
        <TrovikArtBox key={String(hoisting && reduceMotion)} hoisting={hoisting} reduceMotion={reduceMotion}>
          {showsStill && (
            <TrovikSwingLayer rotation={rotation} transformOrigin={ART_PIVOT} testID="highlight-trovik-swing">
              <CoreImage
                src={still}
                alt=""
                resizeMode="contain"
                fadeDuration={0}
                onError={media.onStillError}
                style={styles.fill}
              />
            </TrovikSwingLayer>
          )}
          {mountsBreakVideo && (
            <TransparentVideo
              source={TROVIK_BREAK_VIDEO}
              paused={!playsBreakVideo}
              onReady={media.onBreakReady}
              onError={media.onBreakError}
              style={[StyleSheet.absoluteFill, !playsBreakVideo && styles.waiting]}
              testID="highlight-trovik-break"
            />
          )}
        </TrovikArtBox>
      </View>
    </View>
  );
}

/** The marker and the confetti of the latest hit, and the firework of a rise in damage. */
export function TrovikHitEffects({
  activeHit,
  escalation,
  damageState,
}: TrovikHitFeedback & { damageState: TrovikDamageState }) {
  const firework = escalation && trovikEscalationConfetti(escalation.to);
  return (
    <View style={styles.overhang} aria-hidden>
      {activeHit && (
        <View key={activeHit.nonce} style={StyleSheet.absoluteFill}>
          <TrovikHitMarker hit={activeHit} />
          <TrovikConfetti
            style="burst"
            count={trovikHitConfettiCount(activeHit.tier, damageState)}
            spreadPx={trovikHitConfettiSpreadPx(activeHit.tier)}
          />
        </View>
      )}
      {firework && <TrovikConfetti key={`rise-${escalation.nonce}`} style="firework" {...firework} />}
    </View>
  );
}

const styles = StyleSheet.create({
  overhang: {
    position: 'absolute',
    top: 0,
    start: 0,
    end: 0,
    height: ART_VISIBLE_HEIGHT_PX,
    alignItems: 'center',
    pointerEvents: 'none',
  },
  crop: {
    width: '100%',
    maxWidth: ART_BOX_SIZE_PX + 2 * ART_SWING_SIDE_SLACK_PX,
    height: '100%',
    overflow: 'hidden',
  },
  fill: { width: '100%', height: '100%' },
  // A paused clip shows its first frame, which would stand behind the swinging still.
  waiting: { opacity: 0 },
});
