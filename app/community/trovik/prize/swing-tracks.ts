import { Easing } from 'react-native-reanimated';
import { TROVIK_SETTLE_TRAVEL_MS, type TrovikHitTier } from '../model';

/** Angles at rising fractions of a duration. Computed once, so that playing a track only interpolates. */
export interface AngleTrack {
  inputRange: number[];
  degrees: number[];
  durationMs: number;
}

interface SwingSample {
  elapsedMs: number;
  deg: number;
}

const TROVIK_IDLE_CYCLE_MS = 2800;
const TROVIK_IDLE_AMPLITUDE_DEG = 5;
const SAMPLE_STEP_MS = 15;
export const WIND_UP_MS = 150;
const windUpCurve = Easing.bezierFn(0.36, 0.07, 0.19, 0.97);
/** With each half-swing, the gap between the swing's period and the idle cycle shrinks to this share. */
const PERIOD_DRIFT = 0.86;
// A swing ends once its amplitude and that gap have both shrunk to these shares.
const ANGLE_FLOOR = 0.05;
const PERIOD_STOP = 0.45;
const SETTLE_HOLD = Math.min(1, 450 / TROVIK_SETTLE_TRAVEL_MS);

const stepsUntil = (share: number, factor: number) =>
  Math.max(1, Math.ceil(Math.log(share) / Math.log(factor)));

function easeInOutSine(fraction: number): number {
  'worklet';
  return (1 - Math.cos(Math.PI * fraction)) / 2;
}

/** Samples the damped half-swings that follow a hit's wind-up. */
function hitSwingMotion(authored: { peakAngleDeg: number; periodMs: number; angleDecayFraction: number }) {
  const { peakAngleDeg, periodMs, angleDecayFraction } = authored;
  const decay = 1 - angleDecayFraction;
  const halfSwings = Math.max(stepsUntil(ANGLE_FLOOR, decay), stepsUntil(PERIOD_STOP, PERIOD_DRIFT));
  const turningAngle = (index: number) => (index < halfSwings ? peakAngleDeg * (-decay) ** index : 0);
  const swingSamples: SwingSample[] = [];
  let elapsedMs = 0;
  for (let index = 0; index < halfSwings; index++) {
    const [from, to] = [turningAngle(index), turningAngle(index + 1)];
    const halfMs = (TROVIK_IDLE_CYCLE_MS + (periodMs - TROVIK_IDLE_CYCLE_MS) * PERIOD_DRIFT ** index) / 2;
    for (let ms = SAMPLE_STEP_MS; ms < halfMs - SAMPLE_STEP_MS / 2; ms += SAMPLE_STEP_MS)
      swingSamples.push({ elapsedMs: elapsedMs + ms, deg: from + (to - from) * easeInOutSine(ms / halfMs) });
    elapsedMs += halfMs;
    swingSamples.push({ elapsedMs, deg: to });
  }
  return { ...authored, swingSamples, durationMs: WIND_UP_MS + elapsedMs };
}

export const TROVIK_HIT_SWING_MOTION = {
  SWING: hitSwingMotion({ peakAngleDeg: 35, periodMs: 600, angleDecayFraction: 0.48 }),
  WHACK: hitSwingMotion({ peakAngleDeg: 46, periodMs: 600, angleDecayFraction: 0.46 }),
  SLAM: hitSwingMotion({ peakAngleDeg: 62, periodMs: 600, angleDecayFraction: 0.44 }),
  SMASH: hitSwingMotion({ peakAngleDeg: 78, periodMs: 600, angleDecayFraction: 0.42 }),
} satisfies Record<TrovikHitTier, unknown>;

export const TROVIK_MAX_SWING_DEG = TROVIK_HIT_SWING_MOTION.SMASH.peakAngleDeg + TROVIK_IDLE_AMPLITUDE_DEG;

/** The side to which a hit swings the prize. It alternates from hit to hit. */
export const trovikHitSwingDirection = (hitNonce: number): 1 | -1 =>
  Math.trunc(hitNonce) % 2 === 0 ? 1 : -1;

/** What one hit adds to the idle sway. */
export function trovikHitOffsetTrack(tier: TrovikHitTier, direction: 1 | -1): AngleTrack {
  const { peakAngleDeg, swingSamples, durationMs } = TROVIK_HIT_SWING_MOTION[tier];
  const points: SwingSample[] = [];
  for (let ms = 0; ms <= WIND_UP_MS; ms += SAMPLE_STEP_MS)
    points.push({ elapsedMs: ms, deg: peakAngleDeg * windUpCurve(ms / WIND_UP_MS) });
  for (const { elapsedMs, deg } of swingSamples) points.push({ elapsedMs: WIND_UP_MS + elapsedMs, deg });
  return {
    inputRange: points.map(({ elapsedMs }) => elapsedMs / durationMs),
    degrees: points.map(({ deg }) => deg * direction),
    durationMs,
  };
}

const trovikIdleAngleDeg = (ms: number): number =>
  -TROVIK_IDLE_AMPLITUDE_DEG * Math.cos((2 * Math.PI * ms) / TROVIK_IDLE_CYCLE_MS);

function idleTrack(startMs: number): AngleTrack {
  const steps = Math.round(TROVIK_IDLE_CYCLE_MS / SAMPLE_STEP_MS);
  const inputRange = Array.from({ length: steps + 1 }, (_, step) => step / steps);
  const degrees = inputRange.map((fraction) => trovikIdleAngleDeg(startMs + fraction * TROVIK_IDLE_CYCLE_MS));
  return { inputRange, degrees, durationMs: TROVIK_IDLE_CYCLE_MS };
}

export const TROVIK_IDLE_TRACK = idleTrack(0);
/** The idle sway, starting upright so that a prize at rest moves off without a jump. */
export const TROVIK_IDLE_RESUME_TRACK = idleTrack(TROVIK_IDLE_CYCLE_MS / 4);
export const STILL_TRACK: AngleTrack = { inputRange: [0, 1], degrees: [0, 0], durationMs: 0 };

/** The easing with which the prize comes to rest: 0 while the final hit swings out, then rising to 1. */
export function trovikSettleEasing(fraction: number): number {
  'worklet';
  return fraction <= SETTLE_HOLD ? 0 : easeInOutSine((fraction - SETTLE_HOLD) / (1 - SETTLE_HOLD));
}
