import { clock } from '#app/platform';
import type { PlaybackState } from './native-view';

/** An engine that stops by itself says "paused" at most this long before or after it says why. */
const TOGETHER_MS = 500;
/** A host that listens to two of its engine's events reports one pause twice, at most this far apart. */
const REPEATED_MS = 20;
const NEVER = Number.NEGATIVE_INFINITY;

/**
 * Tells pauses, by the viewer, the phone or the app, from stops. Many engines also say "paused" when they fail, reach the end,
 * run out of data or get another video.
 */
export function createPauses() {
  let isPaused = false;
  /** When the view last paused without a command, and when its engine last stopped. */
  let pausedAt = NEVER;
  let stoppedAt = NEVER;
  /** When a "paused" last turned out to be a stop. */
  let excusedAt = NEVER;
  const isJustNow = (at: number) => clock().monotonic() - at <= TOGETHER_MS;

  return {
    isPaused: () => isPaused,

    /** Call with each command to play or pause, and with how a play session starts. */
    onCommand(isPlaying: boolean): void {
      isPaused = !isPlaying;
      pausedAt = NEVER;
    },

    /** Returns whether the report shows that a pause is only a stop: the reported one, or the one just before. */
    onReport(state: PlaybackState): boolean {
      const now = clock().monotonic();
      switch (state) {
        case 'playing':
          isPaused = false;
          pausedAt = stoppedAt = excusedAt = NEVER;
          return false;
        case 'paused':
          if (isPaused) return false;
          if (now - excusedAt <= REPEATED_MS) return true;
          if (isJustNow(stoppedAt)) {
            // An engine that says so again later means it.
            stoppedAt = NEVER;
            excusedAt = now;
            return true;
          }
          isPaused = true;
          pausedAt = now;
          return false;
        case 'idle':
          // Some players give up a live stream because it is paused.
          return false;
        default:
          stoppedAt = now;
          if (!isJustNow(pausedAt)) return false;
          isPaused = false;
          pausedAt = NEVER;
          return true;
      }
    },
  };
}
