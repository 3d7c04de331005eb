import { performance } from 'node:perf_hooks';
import { setFlagsFromString } from 'node:v8';
import { runInNewContext } from 'node:vm';

export interface Comparison {
  name: string;
  ours: () => unknown;
  baseline: () => unknown;
  /** How many times each side runs; the medians are compared. */
  rounds?: number;
}

export function median(values: readonly number[]): number {
  const sorted = [...values].sort((a, b) => a - b);
  const middle = sorted.length / 2;
  return ((sorted[Math.ceil(middle) - 1] ?? 0) + (sorted[Math.floor(middle)] ?? 0)) / 2;
}

async function time(run: () => unknown): Promise<number> {
  const start = performance.now();
  await run();
  return performance.now() - start;
}

/** How many times as long as the baseline our side takes. Both run in turn, so that a busy machine slows both. */
export async function compare({ name, ours, baseline, rounds = 9 }: Comparison): Promise<number> {
  // Warm-up rounds for the JIT.
  for (let round = 0; round < 2; round++) {
    await baseline();
    await ours();
  }
  const times: { ours: number[]; baseline: number[] } = { ours: [], baseline: [] };
  for (let round = 0; round < rounds; round++) {
    times.baseline.push(await time(baseline));
    times.ours.push(await time(ours));
  }
  return reportRatio(name, times.ours, times.baseline);
}

/** Reports and returns the ratio of two medians of milliseconds. */
export function reportRatio(name: string, ours: readonly number[], baseline: readonly number[]): number {
  const [own, other] = [median(ours), median(baseline)];
  const ratio = own / other;
  report(name, `${ratio.toFixed(2)} × baseline  (${own.toFixed(1)} ms against ${other.toFixed(1)} ms)`);
  return ratio;
}

setFlagsFromString('--expose-gc');
const collectGarbage: () => void = runInNewContext('gc');

/** Megabytes that are still in use once the garbage is gone. */
export function heapInUse(): number {
  collectGarbage();
  return process.memoryUsage().heapUsed / 1e6;
}

export function report(name: string, result: string): void {
  console.log(`${name.padEnd(52)} ${result}`);
}
