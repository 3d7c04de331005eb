/*
 * Compares each render's inputs with the last ones seen, and holds a hit or an escalation in state
 * when the nonce or the damage has risen. One effect for each of the two clears it after its time.
 * The comparison runs during render, so React renders again with the new state before it shows
 * anything.
 */
import { useEffect, useState } from 'react';
import { clock } from '#app/platform';
import type { TrovikDamageState, TrovikHitTier } from '../model';
import { TROVIK_HIT_MARKER_VIDEOS } from './media';
import { TROVIK_HIT_SWING_MOTION } from './swing-tracks';

const TROVIK_PAUSED_HIT_FEEDBACK_MS = 700;
const TROVIK_DAMAGE_TRANSITION_MS = 2000;
const DAMAGE_RANK: Record<TrovikDamageState, number> = { HEALTHY: 0, DETERIORATED: 1, ALMOST_BROKEN: 2 };

export interface TrovikActiveHit {
  nonce: number;
  tier: TrovikHitTier;
  clipIndex: number;
}

/** A rise of the damage state. */
export interface TrovikEscalation {
  to: TrovikDamageState;
  nonce: number;
}

export interface TrovikHitFeedback {
  activeHit: TrovikActiveHit | null;
  escalation: TrovikEscalation | null;
}

export interface HitFeedbackInputs {
  hitNonce: number;
  hitTier: TrovikHitTier | undefined;
  damageState: TrovikDamageState;
  reduceMotion: boolean;
  live: boolean;
}

const NO_FEEDBACK: TrovikHitFeedback = { activeHit: null, escalation: null };

/** Picks the clip of a hit's marker. Each round is shifted by one; with only two clips, that would repeat a clip. */
export function trovikMarkerClipIndex(hitNonce: number): number {
  const clips = TROVIK_HIT_MARKER_VIDEOS.length;
  const count = Math.abs(Math.trunc(hitNonce));
  // With three clips, nonces 2 to 6 give 2, 1, 2, 0, 2: nonce 3 adds a shift of 1, and nonce 6 a
  // shift of 2.
  return (count + (clips > 2 ? Math.floor(count / clips) : 0)) % clips;
}

/** Turns changes of the payload into a hit and an escalation that expire. The first values cause neither. */
export function useTrovikHitFeedback(inputs: HitFeedbackInputs): TrovikHitFeedback {
  const { hitNonce, hitTier, damageState, reduceMotion, live } = inputs;
  const [seen, setSeen] = useState({ hitNonce, damageState, reduceMotion });
  const [activeHit, setActiveHit] = useState<TrovikActiveHit | null>(null);
  const [escalation, setEscalation] = useState<TrovikEscalation | null>(null);

  if (hitNonce !== seen.hitNonce || damageState !== seen.damageState || reduceMotion !== seen.reduceMotion) {
    // Without this the comparison would stay true and the render would loop. It also records
    // falls, so a later rise counts from the lower value.
    setSeen({ hitNonce, damageState, reduceMotion });
    // Resuming must not replay what happened during the pause.
    if (seen.reduceMotion && !reduceMotion) {
      setActiveHit(null);
      setEscalation(null);
    }
    // A hit that arrives while not live, or without a tier, is already recorded as seen and does
    // not show later. It comes after the clearing above, so a hit that arrives with the resume
    // still shows.
    if (hitNonce > seen.hitNonce && hitTier && live)
      setActiveHit({ nonce: hitNonce, tier: hitTier, clipIndex: trovikMarkerClipIndex(hitNonce) });
    // The nonce grows while an escalation is held, so a second rise gets a new key and a new
    // firework.
    if (DAMAGE_RANK[damageState] > DAMAGE_RANK[seen.damageState])
      setEscalation((held) => ({ to: damageState, nonce: (held?.nonce ?? 0) + 1 }));
  }

  // Pausing during a hit starts the wait afresh, with the shorter time.
  useEffect(() => {
    if (!activeHit) return;
    const ms = reduceMotion
      ? TROVIK_PAUSED_HIT_FEEDBACK_MS
      : TROVIK_HIT_SWING_MOTION[activeHit.tier].durationMs;
    const timer = clock().setTimeout(() => setActiveHit(null), ms);
    return () => clock().clearTimeout(timer);
  }, [activeHit, reduceMotion]);

  useEffect(() => {
    if (!escalation) return;
    const timer = clock().setTimeout(() => setEscalation(null), TROVIK_DAMAGE_TRANSITION_MS);
    return () => clock().clearTimeout(timer);
  }, [escalation]);

  // Only hides the feedback: the timers run on while not live.
  return live ? { activeHit, escalation } : NO_FEEDBACK;
}
