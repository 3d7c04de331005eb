const delayOf = (delay: number) => (Number.isFinite(delay) ? Math.max(0, delay) : 0);
const cyclesOf = (cycles: number) => (Number.isFinite(cycles) ? Math.max(1, Math.floor(cycles)) : 1);

/** The place of a value within its period, in [0, 1). Negative values wrap from the top. */
export const bucketPhase = (value: number, period: number): number =>
  period > 0 && Number.isFinite(value) ? (((value % period) + period) % period) / period : 0;

/** The length of a finite run: the delay, then whole cycles. */
export const finiteBucketDuration = (delay: number, period: number, cycles: number): number =>
  delayOf(delay) + cyclesOf(cycles) * Math.max(0, period || 0);

/** Eases one timing of `finiteBucketDuration` into a rest, a ramp from 0 to 1 per cycle, and a final 1. */
export function finiteBucketEasing(delay: number, period: number, cycles: number): (t: number) => number {
  const rest = delayOf(delay);
  const count = cyclesOf(cycles);
  const total = finiteBucketDuration(delay, period, cycles);
  return (t) => {
    'worklet';
    if (!(period > 0) || t <= rest / total) return 0;
    const elapsedCycles = (t * total - rest) / period;
    // Rounding can leave the last frame just short of the last cycle's end.
    return t >= 1 || elapsedCycles >= count ? 1 : elapsedCycles % 1;
  };
}

/** The fall position, in [0, 1), of a piece that is `phase` ahead of its bucket. */
export function phasedFall(progress: number, phase: number): number {
  'worklet';
  return (((progress + phase) % 1) + 1) % 1;
}
