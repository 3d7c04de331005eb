import { getUniqueID } from '#app/platform';

/** A series of measurements that somebody runs on purpose; its events are found by these names. */
export interface BenchmarkRun {
  runId?: string;
  trial?: string;
}

let run: BenchmarkRun = {};

export const getBenchmarkRun = (): BenchmarkRun => run;

export function setBenchmarkRun(next: BenchmarkRun): void {
  run = next;
}

export function composeBenchmarkSessionId(base: string, runId?: string, trial?: string): string {
  const parts = [base, runId?.trim()];
  // A trial's number means nothing without its run's id.
  if (parts[1]) parts.push(trial?.trim());
  return parts.filter(Boolean).join('-');
}

export function mintBenchmarkSessionId(): string {
  const { runId, trial } = getBenchmarkRun();
  return composeBenchmarkSessionId(getUniqueID(), runId, trial);
}
