export type ZibsLoadState = 'unknown' | 'ready' | 'empty' | 'failed';

export function zibsLoadState(load: { settled: boolean; failed: boolean; isEmpty: boolean }): ZibsLoadState {
  if (load.failed) return 'failed';
  if (!load.settled) return 'unknown';
  return load.isEmpty ? 'empty' : 'ready';
}

export const isZibsLoadResolved = (state: ZibsLoadState): boolean => state !== 'unknown';

/** The state of the cheer palette: that of the channel's cheer data, or "empty" when none of it is offered. */
export function paletteLoadState(optionCount: number, cheerData: ZibsLoadState): ZibsLoadState {
  if (cheerData === 'unknown' || cheerData === 'failed') return cheerData;
  return optionCount > 0 ? 'ready' : 'empty';
}
