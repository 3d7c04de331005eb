/*
 * Shows a short clip over the prize's body where a hit lands, then fades it out. Size follows the
 * tier, while the nonce alone sets how far the spot lies below and beside the body's centre, so
 * the same hit lands in the same place on each render.
 */
import { StyleSheet } from 'react-native';
import Animated, { interpolate, useAnimatedStyle } from 'react-native-reanimated';
import { TransparentVideo } from '#app/components/transparent-video';
import { mirrored, useRunProgress } from '../../zelvane/motion';
import type { TrovikHitTier } from '../model';
import {
  ART_BODY_CENTRE_OFFSET_PX,
  ART_BODY_CENTRE_Y_PX,
  ART_BODY_HEIGHT_PX,
  ART_BODY_WIDTH_PX,
} from './geometry';
import type { TrovikActiveHit } from './hit-feedback';
import { TROVIK_HIT_MARKER_DURATION_MS, TROVIK_HIT_MARKER_VIDEOS } from './media';
import { trovikHitSwingDirection } from './swing-tracks';

const BASE_SIZE_PX = ART_BODY_WIDTH_PX * 0.6 * 1.2;
const SIZE_FACTORS: Record<TrovikHitTier, number> = { SWING: 1.3, WHACK: 1.7, SLAM: 2.2, SMASH: 2.9 };
/**
 * The marker stays opaque for the first 74% of its progress.
 */
const FADE_STARTS_AT = 0.74;

// Irrational steps spread successive hits evenly over the body without repeating.
const DROP_STEP = Math.SQRT2 - 1;
/**
 * Differs from the drop's step, so that height and reach do not change in step with each other.
 */
const ACROSS_STEP = (Math.sqrt(5) - 1) / 2;

export function trovikMarkerPlacement(tier: TrovikHitTier, hitNonce: number) {
  // For nonce 1 there are 2 steps: the drop's fraction is 0.828, which puts the centre 0.209 of
  // the body's height below the middle.
  const steps = Math.abs(Math.trunc(hitNonce)) + 1;
  const sizePx = BASE_SIZE_PX * SIZE_FACTORS[tier];
  const dropPx = ART_BODY_HEIGHT_PX * (0.06 + ((steps * DROP_STEP) % 1) * 0.18);
  // Lies between 0.14 and 0.32 of the body's width. The sign comes from the function that picks
  // the swing's side, so the two alternate together.
  const reachPx = ART_BODY_WIDTH_PX * (0.14 + ((steps * ACROSS_STEP) % 1) * 0.18);
  return {
    sizePx,
    topPx: ART_BODY_CENTRE_Y_PX + dropPx - sizePx / 2,
    acrossPx: reachPx * trovikHitSwingDirection(hitNonce),
  };
}

/** The flash where a hit lands. It plays once, so key it by the hit's nonce. */
export function TrovikHitMarker({ hit }: { hit: TrovikActiveHit }) {
  const progress = useRunProgress({ durationMs: TROVIK_HIT_MARKER_DURATION_MS });
  const fade = useAnimatedStyle(() => ({
    opacity: interpolate(progress.get(), [0, FADE_STARTS_AT, 1], [1, 1, 0]),
  }));
  const clip = TROVIK_HIT_MARKER_VIDEOS[hit.clipIndex];
  if (!clip) return null;
  const { sizePx, topPx, acrossPx } = trovikMarkerPlacement(hit.tier, hit.nonce);
  // The marker's start edge sits at 50%, so half its size is taken off to centre it on the spot.
  const marginStart = ART_BODY_CENTRE_OFFSET_PX + mirrored(acrossPx) - sizePx / 2;
  return (
    <Animated.View
      style={[styles.marker, { width: sizePx, height: sizePx, top: topPx, marginStart }, fade]}
      aria-hidden
      testID="highlight-trovik-hit-marker"
    >
      <TransparentVideo source={clip} style={StyleSheet.absoluteFill} />
    </Animated.View>
  );
}

const styles = StyleSheet.create({ marker: { position: 'absolute', start: '50%', pointerEvents: 'none' } });
