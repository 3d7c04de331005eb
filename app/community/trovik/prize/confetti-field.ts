import type { TrovikDamageState, TrovikHitTier } from '../model';
import { ART_BODY_WIDTH_PX } from './geometry';

export type TrovikConfettiStyle = 'burst' | 'firework';

export interface TrovikConfettiSpec {
  count: number;
  spreadPx: number;
}

export interface TrovikConfettiPiece {
  /** The origin, the middle point and the end point, from the field's centre. */
  x: [number, number, number];
  y: [number, number, number];
  turnDeg: number;
  sizePx: number;
  color: string;
  opacity: number;
}

export interface TrovikConfettiField {
  pieces: TrovikConfettiPiece[];
  durationMs: number;
}

const EMPTY_TROVIK_CONFETTI_FIELD: TrovikConfettiField = { pieces: [], durationMs: 0 };

const COLORS = { violet: '#bf94ff', white: '#FFFFFF' };
const MIN_HIT_PIECES = 4;
/** A firework's pieces fly out in this many rings. */
const FIREWORK_RINGS = 5;

/** `keyframes` and `middleAt` are fractions of the duration; `middleTurn` is a fraction of a piece's turn. */
export const CONFETTI_STYLES = {
  burst: { durationMs: 1100, keyframes: [0, 0.18, 0.72, 1], middleAt: 0.18, middleTurn: 0.3 },
  firework: { durationMs: 1800, keyframes: [0, 0.08, 0.35, 1], middleAt: 0.35, middleTurn: 0.45 },
} as const;

/** Describes a throw of confetti. `spread` is measured for a body 66 wide. */
const spec = (count: number, spread: number): TrovikConfettiSpec => ({
  count,
  spreadPx: (ART_BODY_WIDTH_PX * spread) / 66,
});

const HIT_CONFETTI: Record<TrovikHitTier, TrovikConfettiSpec> = {
  SWING: spec(7, 35),
  WHACK: spec(16, 55),
  SLAM: spec(30, 75),
  SMASH: spec(50, 100),
};

const ESCALATION_CONFETTI: Record<TrovikDamageState, TrovikConfettiSpec | null> = {
  HEALTHY: null,
  DETERIORATED: spec(52, 90),
  ALMOST_BROKEN: spec(110, 130),
};

/** The share of a hit's confetti that flies at each damage state. An undamaged prize throws none. */
const TROVIK_DAMAGE_CONFETTI_SCALE: Record<TrovikDamageState, number> = {
  HEALTHY: 0,
  DETERIORATED: 0.35,
  ALMOST_BROKEN: 1,
};

export function trovikHitConfettiCount(tier: TrovikHitTier, damageState: TrovikDamageState): number {
  const scale = TROVIK_DAMAGE_CONFETTI_SCALE[damageState];
  return scale > 0 ? Math.max(MIN_HIT_PIECES, Math.round(HIT_CONFETTI[tier].count * scale)) : 0;
}

export const trovikHitConfettiSpreadPx = (tier: TrovikHitTier): number => HIT_CONFETTI[tier].spreadPx;

export const trovikEscalationConfetti = (damageState: TrovikDamageState): TrovikConfettiSpec | null =>
  ESCALATION_CONFETTI[damageState];

/** Throws pieces evenly around a circle to their middle points, from which they drift outwards and fall. */
export function buildTrovikConfettiField(
  { count, spreadPx }: TrovikConfettiSpec,
  style: TrovikConfettiStyle,
): TrovikConfettiField {
  if (count <= 0) return EMPTY_TROVIK_CONFETTI_FIELD;
  const between = (least: number, most: number) => least + Math.random() * (most - least);
  const pieces = Array.from({ length: count }, (_, index): TrovikConfettiPiece => {
    const angle = (2 * Math.PI * (index + Math.random())) / count;
    const share = style === 'firework' ? (1 + (index % FIREWORK_RINGS)) / FIREWORK_RINGS : Math.random();
    const reach = spreadPx * (0.3 + 0.55 * share);
    // Flattened, because the card is wider than it is tall.
    const [x, y] = [Math.cos(angle) * reach, Math.sin(angle) * reach * 0.55];
    return {
      x: [x * 0.1, x, x * 1.18],
      y: [y * 0.1, y, y + spreadPx * between(0.2, 0.45)],
      turnDeg: between(-540, 540),
      sizePx: between(5, 9),
      color: index % 2 === 0 ? COLORS.violet : COLORS.white,
      opacity: between(0.8, 1),
    };
  });
  return { pieces, durationMs: CONFETTI_STYLES[style].durationMs };
}
