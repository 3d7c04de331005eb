/** How long a clip in the feed still counts as playing after its position last changed. */
export const FROZEN_THRESHOLD_MS = 2000;

interface WatchTimeCounterOptions {
  now(): number;
  /** How long time still counts after the position last changed. */
  frozenThresholdMs: number;
}

/** Counts the time that a video really plays on screen. It has no timers: every call accrues the time since the last. */
export function createWatchTimeCounter({ now, frozenThresholdMs }: WatchTimeCounterOptions) {
  const flags = { playing: false, onScreen: false };
  let accumulatedMs = 0;
  let lastTick = 0;
  let lastProgress = 0;
  let playerPosition: number | undefined;

  const isCounting = () => flags.playing && flags.onScreen;

  function accrue(): void {
    const time = now();
    if (isCounting())
      accumulatedMs += Math.max(0, Math.min(time, lastProgress + frozenThresholdMs) - lastTick);
    lastTick = time;
  }

  const setterOf = (flag: keyof typeof flags) => (value: boolean) => {
    const wasCounting = isCounting();
    accrue();
    flags[flag] = value;
    if (!wasCounting && isCounting()) lastProgress = lastTick;
  };

  return {
    setPlaying: setterOf('playing'),
    setOnScreen: setterOf('onScreen'),
    updatePosition(position: number): void {
      accrue();
      if (position === playerPosition) return;
      playerPosition = position;
      lastProgress = lastTick;
    },
    /** Returns what was counted since the last call, and goes on counting from zero. */
    endPlayThrough(): { secondsWatched: number; playerPosition?: number } {
      accrue();
      const result = { secondsWatched: accumulatedMs / 1000, playerPosition };
      accumulatedMs = 0;
      playerPosition = undefined;
      return result;
    },
  };
}
