import { useSyncExternalStore } from 'react';
import { createListeners } from '#app/platform';
import type { SkipDirection } from '../dvr-skip';

/** A run of double taps, shown as one total. */
export interface SeekBurst {
  direction: SkipDirection;
  seconds: number;
  /** Changes with each tap, to restart the feedback. */
  key: number;
}

export function nextDoubleTapSeekBurst(
  previous: SeekBurst | null,
  direction: SkipDirection,
  seconds: number,
  lastKey: number = previous?.key ?? 0,
): SeekBurst {
  const before = previous?.direction === direction ? previous.seconds : 0;
  return { direction, seconds: before + seconds, key: lastKey + 1 };
}

function createDoubleTapSeekBurst() {
  const listeners = createListeners();
  let burst: SeekBurst | null = null;
  let layers = 0;

  function set(next: SeekBurst | null): void {
    burst = next;
    listeners.notify();
  }

  /** Clears the burst; with `expected`, only if it is still that one. */
  function clear(expected?: SeekBurst | null): void {
    if (burst && (!expected || burst === expected)) set(null);
  }

  return {
    push: (direction: SkipDirection, seconds: number, startsBurst: boolean) =>
      set(nextDoubleTapSeekBurst(startsBurst ? null : burst, direction, seconds, burst?.key ?? 0)),
    clear,
    /** Registers a layer that renders bursts; without one, no burst is kept. */
    attachLayer(): () => void {
      layers++;
      let isAttached = true;
      return () => {
        if (!isAttached) return;
        isAttached = false;
        if (--layers === 0) clear();
      };
    },
    subscribe: (listener: () => void) => listeners.add(listener).remove,
    getSnapshot: () => burst,
  };
}

/** The app's shared burst store. */
export const doubleTapSeekBurst = createDoubleTapSeekBurst();

export const useDoubleTapSeekBurst = (): SeekBurst | null =>
  useSyncExternalStore(doubleTapSeekBurst.subscribe, doubleTapSeekBurst.getSnapshot);
