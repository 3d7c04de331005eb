/*
 * Draws a gradient with a clipped band of hopping emotes on top. Each mount creates one random set
 * of particles. A particle's place and size stay fixed, while its vertical offset comes from
 * looping keyframes or, when paused, from a single point on the same arc.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, { css, interpolate } from 'react-native-reanimated';
import Svg, { Defs, LinearGradient, Rect, Stop } from 'react-native-svg';
import { clampAnimationDurationMs, SVG_FILL, useSvgId } from '#app/components';
import { CoalescedChatImage } from '../parts/coalesced-image';
import { Backdrop } from './backdrop';
import { ARC_BUCKETS, ARC_PROGRESS, createParticles, type Particle } from './emote-party-particles';
import { EMOTE_PARTY_BAND_HEIGHT } from './kinds';

/** How far along its arc a paused particle rests, from 0 to 1. Each particle adds its own phase. */
const STILL_PROGRESS = 0.35;

const raised = (translateY: number) => ({ transform: [{ translateY }] });

/**
 * Built once and keyed by the arc object itself, so a particle must carry an arc from
 * `ARC_BUCKETS`, not a copy, to find its keyframes.
 */
const KEYFRAMES = new Map(
  ARC_BUCKETS.map((arc) => [
    arc,
    css.keyframes(
      Object.fromEntries(arc.offsets.map((offset, index) => [ARC_PROGRESS[index], raised(offset)])),
    ),
  ]),
);

function motionOf({ arc, phase }: Particle, paused: boolean) {
  // The remainder wraps the sum into the arc's range: a phase of 0.8 gives 1.15, which rests at
  // 0.15. Differing phases leave the emotes at different heights.
  if (paused) return raised(interpolate((STILL_PROGRESS + phase) % 1, ARC_PROGRESS, arc.offsets));
  const duration = clampAnimationDurationMs(arc.durationMs);
  return {
    animationName: KEYFRAMES.get(arc),
    animationDuration: duration,
    // A negative delay starts the loop part of the way in.
    animationDelay: -Math.round(phase * duration),
    animationIterationCount: 'infinite',
    animationTimingFunction: 'linear',
  } as const;
}

/**
 * The negative margin grows with the position, so emotes stay within the band's sides: a size of
 * 36 shifts by 0 at 0%, 18 at 50% and 36 at 100%. The bottom offset centres the emote on the
 * band's lower edge, where the clipping hides its lower half.
 */
const placeOf = ({ startPercent, size }: Particle) =>
  ({
    position: 'absolute',
    start: `${startPercent}%`,
    marginStart: (-size * startPercent) / 100,
    bottom: -size / 2,
  }) as const;

/**
 * The height equals the top padding reserved for this effect, so the emotes hop in the space above
 * the message.
 */
const styles = StyleSheet.create({
  band: {
    position: 'absolute',
    top: 0,
    start: 0,
    end: 0,
    height: EMOTE_PARTY_BAND_HEIGHT,
    overflow: 'hidden',
  },
});

/** Emotes that hop up from behind the message, over a gradient. */
export function EmotePartyBackdrop({ paused }: { paused: boolean }) {
  const gradientId = useSvgId('emote-party');
  // The initialiser runs once per mount, so toggling `paused` keeps the same emotes in the same
  // columns instead of drawing new random ones.
  const [particles] = useState(() => createParticles());
  return (
    <Backdrop testID="chat-message-effect-emote-party-backdrop">
      <Svg {...SVG_FILL}>
        <Defs>
          <LinearGradient id={gradientId} x1="0" y1="0" x2="1" y2="0">
            <Stop offset="0" stopColor="#3866DD" />
            <Stop offset="1" stopColor="#FF4C5B" />
          </LinearGradient>
        </Defs>
        <Rect width="100%" height="100%" fill={`url(#${gradientId})`} />
      </Svg>
      <View style={styles.band} testID="chat-message-effect-emote-party-band">
        {particles.map((particle) => (
          <Animated.View key={particle.id} style={[placeOf(particle), motionOf(particle, paused)]}>
            <CoalescedChatImage
              src={particle.url}
              alt=""
              resizeMode="contain"
              style={{
                width: particle.size,
                height: particle.size,
                transform: [{ rotate: `${particle.tilt}deg` }],
              }}
            />
          </Animated.View>
        ))}
      </View>
    </Backdrop>
  );
}
