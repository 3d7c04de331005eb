import {
  cancelAnimation,
  Easing,
  makeMutable,
  ReduceMotion,
  type SharedValue,
  withRepeat,
  withTiming,
} from 'react-native-reanimated';
import { bucketPhase, finiteBucketDuration, finiteBucketEasing } from './timing';

const MAX_BUCKETS = 6;
const BUCKET_STAGGER_MS = 220;
const FINITE_CYCLES = 2;

/** One animation, shared by a group of pieces. */
export interface ConfettiBucket {
  progress: SharedValue<number>;
  delay: number;
  period: number;
  cycles: number;
}

export interface ConfettiPieceConfig {
  color: string;
  width: number;
  height: number;
  isRound: boolean;
  /** Distance from the overlay's left edge, in per cent. */
  left: number;
  /** How far above the overlay the piece starts and how far below it ends, in overlay heights. */
  lead: number;
  trail: number;
  /** How far the piece is ahead of its bucket, as a fraction of a fall. */
  phase: number;
  /** Sideways swing, in points. */
  sway: number;
  /** Rotations during one fall; negative is anticlockwise. */
  turns: number;
}

export interface ConfettiItem {
  config: ConfettiPieceConfig;
  fall: SharedValue<number>;
}

export interface ConfettiField {
  items: readonly ConfettiItem[];
  buckets: readonly ConfettiBucket[];
}

export const EMPTY_FIELD: ConfettiField = { items: [], buckets: [] };

const between = (min: number, max: number) => min + Math.random() * (max - min);

function buildPiece(color: string, phase: number): ConfettiPieceConfig {
  const isRound = Math.random() < 0.25;
  const width = between(5, 8);
  return {
    color,
    width,
    height: isRound ? width : width * between(1.3, 1.9),
    isRound,
    left: between(0, 98),
    lead: between(0, 0.5),
    trail: between(0, 0.3),
    phase,
    sway: between(-18, 18),
    turns: between(0.75, 2.5) * (Math.random() < 0.5 ? -1 : 1),
  };
}

/** Makes random pieces and deals them out over a few buckets. */
export function buildField(
  confettiCount: number,
  palette: readonly string[],
  infinite: boolean,
): ConfettiField {
  const buckets = Array.from({ length: Math.min(MAX_BUCKETS, confettiCount) }, (_, index) => ({
    progress: makeMutable(0),
    delay: index * BUCKET_STAGGER_MS,
    period: between(1900, 2800),
    cycles: FINITE_CYCLES,
  }));
  const items = Array.from({ length: confettiCount }, (_, index) => {
    const { progress, period } = buckets[index % buckets.length] as ConfettiBucket;
    // A finite run must start and end with every piece out of sight, so its pieces stay in phase.
    const phase = infinite ? bucketPhase(between(0, period), period) : 0;
    return { config: buildPiece(palette[index % palette.length] as string, phase), fall: progress };
  });
  return { items, buckets };
}

export function buildBucketAnimation({ progress, delay, period, cycles }: ConfettiBucket, infinite: boolean) {
  // Reanimated reads the setting only at launch; the overlay follows it live.
  const reduceMotion = ReduceMotion.Never;
  const fallForever = () => {
    const fall = withTiming(1, { duration: period, easing: Easing.linear, reduceMotion });
    return withRepeat(fall, -1, false, undefined, reduceMotion);
  };
  const fallAndStop = () =>
    withTiming(1, {
      duration: finiteBucketDuration(delay, period, cycles),
      easing: finiteBucketEasing(delay, period, cycles),
      reduceMotion,
    });
  return {
    start() {
      progress.set(0);
      progress.set(infinite ? fallForever() : fallAndStop());
    },
    stop: () => cancelAnimation(progress),
  };
}
