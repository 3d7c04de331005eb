/*
 * Plays an unlocking on one emote by nesting views that each follow a track of their own. The card
 * wobbles, the lock grows and fades, a glow flares behind it, and a slow float carries the whole.
 * No view waits for another: the order comes from the delays in `tracksOf`, which must be changed
 * together. Because the float is outermost, glow, card and lock move as one.
 */
import { useMemo, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import type { TierNumber } from '#app/commerce/subscriptions';
import { type AnimationEngine, CoreImage, IconLock } from '#app/components';
import { asOpacity, asRotation, asScale, Motion } from './motion';
import { RadialGlowDisc } from './radial-glow';
import { type Curve, type Pose, type Step, swing, type Track } from './track';

const CARD_STAGGER_MS = 180;
/**
 * Underdamped: critical damping would be about 27 here, so the spring overshoots its target and
 * rings before it settles.
 */
const SPRING = { stiffness: 260, damping: 9, mass: 0.7 };
const INITIAL_GLOW_SCALE = 0.6;
const FLOAT = { staggerMs: 220, baseMs: 1400, stepMs: 160, height: 4 };

const timing = (to: number, durationMs: number, curve: Curve): Step => ({ to, durationMs, curve });

/**
 * Builds the tracks of one card. A card's position shifts its whole unlocking by 180 ms, so at
 * index 2 the lock starts to go at 360 + 1000 = 1360 ms.
 */
function tracksOf(index: number) {
  const after = (waitMs: number, from: number, ...steps: Step[]): Track => ({
    from,
    steps,
    delayMs: index * CARD_STAGGER_MS + waitMs,
  });
  // Leans a little, springs to the peak and eases back to `rest`. Ending at `rest` matters, as the
  // last target is also the pose without motion.
  const wobble = (rest: number, lean: number, peak: number) =>
    after(0, rest, timing(lean, 600, 'inOut'), { to: peak, spring: SPRING }, timing(rest, 800, 'out'));
  // For the first card the lock fades from 1000 to 1600 ms. The glow starts at 1200, peaks at 1700
  // and is gone at 2300, so it is brightest just after the lock has vanished.
  return {
    wobbleScale: { ...wobble(1, 1.04, 1.12), mark: 'sub_unlock' },
    wobbleRotate: wobble(0, 3, 8),
    lockOpacity: after(1000, 1, timing(0, 600, 'in')),
    lockScale: after(1000, 1, timing(1.4, 600, 'in')),
    glowOpacity: after(1200, 0, timing(1, 500, 'out'), timing(0, 600, 'in')),
    glowScale: after(1200, INITIAL_GLOW_SCALE, timing(1.3, 500, 'out'), timing(1, 600, 'inOut')),
    float: { ...swing(FLOAT.baseMs + index * FLOAT.stepMs), delayMs: index * FLOAT.staggerMs },
  } satisfies Record<string, Track>;
}

/**
 * Moves up from the resting place: 0 is at rest and 1 is 4 higher.
 */
function floatAt(float: number): Pose {
  'worklet';
  return { translateY: -FLOAT.height * float };
}

interface LockedEmoteCardProps {
  engine: AnimationEngine;
  /** The position among its siblings, which staggers the animations. */
  index: number;
  tier: TierNumber;
  size: number;
  url: string;
  /** The image to show if `url` doesn't load. */
  fallbackUrl: string;
}

/** An emote that shakes off its lock and then floats. Without motion it is unlocked from the start. */
export function LockedEmoteCard({ engine, index, tier, size, url, fallbackUrl }: LockedEmoteCardProps) {
  // A new set of tracks would restart the unlocking, for instance when a failed image renders the
  // card again.
  const tracks = useMemo(() => tracksOf(index), [index]);
  // Keeps the URL that failed rather than a flag, so a new `url` gets its own try. If the fallback
  // fails too, the state stays the same.
  const [failedUrl, setFailedUrl] = useState<string>();
  const play = (name: keyof typeof tracks) => ({ engine, track: tracks[name] });
  return (
    <Motion {...play('float')} poseAt={floatAt} testID="marquee-emote-card">
      <Motion {...play('glowOpacity')} poseAt={asOpacity} style={styles.glow}>
        <Motion {...play('glowScale')} poseAt={asScale} style={StyleSheet.absoluteFill}>
          <RadialGlowDisc tier={tier} />
        </Motion>
      </Motion>
      <Motion {...play('wobbleScale')} poseAt={asScale}>
        <Motion {...play('wobbleRotate')} poseAt={asRotation}>
          <View style={[styles.card, { width: size, height: size }]}>
            <CoreImage
              src={failedUrl === url ? fallbackUrl : url}
              alt=""
              resizeMode="contain"
              style={styles.emote}
              onError={() => setFailedUrl(url)}
            />
          </View>
          <Motion {...play('lockOpacity')} poseAt={asOpacity} style={styles.lock} testID="marquee-emote-lock">
            <Motion {...play('lockScale')} poseAt={asScale}>
              <IconLock size={size / 2} fillColor="textOverlay" />
            </Motion>
          </Motion>
        </Motion>
      </Motion>
    </Motion>
  );
}

const tile = { alignItems: 'center', justifyContent: 'center', borderRadius: 8 } as const;

const styles = StyleSheet.create({
  glow: { position: 'absolute', top: -16, bottom: -16, left: -16, right: -16 },
  card: { ...tile, backgroundColor: 'rgba(255, 255, 255, 0.18)' },
  emote: { width: '82%', height: '82%' },
  lock: { ...StyleSheet.absoluteFill, ...tile, backgroundColor: 'rgba(0, 0, 0, 0.55)' },
});
