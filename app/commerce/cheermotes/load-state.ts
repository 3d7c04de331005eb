export type ZibsLoadState = 'unknown' | 'ready' | 'empty' | 'failed';

export function zibsLoadState(load: { settled: boolean; failed: boolean; isEmpty: boolean }): ZibsLoadState {
  if (load.failed) return 'failed';
  if (!load.settled) return 'unknown';
  return load.isEmpty ? 'empty' : 'ready';
}

export const isZibsLoadResolved = (state: ZibsLoadState): boolean => state !== 'unknown';
