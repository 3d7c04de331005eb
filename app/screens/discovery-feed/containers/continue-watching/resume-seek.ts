import { type RefObject, useState } from 'react';
import { clock, useLatestRef } from '#app/platform';
import type { PlayerAPI } from '#app/player';

/** A player lands on a key frame, which can be this far from the target. */
const TOLERANCE_SECONDS = 10;
/** Playback must have advanced this far to count as resumed. */
const ADVANCE_SECONDS = 0.1;
/** After this many progress events, a target that wasn't reached is given up. */
const EVENT_BUDGET = 20;
/** A seek whose completion the player doesn't report stops being pending after this long. */
const SEEK_TIMEOUT_MS = 5000;

type Resume =
  | { phase: 'loading' }
  | { phase: 'seeking'; target: number; since: number }
  | { phase: 'confirming'; target: number; events: number; anchor?: number }
  | { phase: 'settled' };

/**
 * Takes a newly loaded video to the playhead, and from then on keeps the playhead current. Until the resume has
 * settled, the player's positions are those of the video's beginning, and must not overwrite it.
 */
export function createResumeSeek(
  playhead: RefObject<number>,
  seek: (seconds: number) => void,
  onSettled: () => void,
) {
  let resume: Resume = { phase: 'loading' };

  function onSeekCompleted(): void {
    if (resume.phase === 'seeking') resume = { phase: 'confirming', target: resume.target, events: 0 };
  }

  function hasResumed(position: number, duration: number): boolean {
    if (resume.phase === 'loading') {
      const target = playhead.current;
      // A video that was watched to its end starts over.
      if (target <= 0 || (duration > 0 && target >= duration - 1)) return true;
      if (duration <= 0) return false;
      resume = { phase: 'seeking', target, since: clock().now() };
      seek(target);
      return false;
    }
    if (resume.phase === 'seeking' && clock().now() - resume.since >= SEEK_TIMEOUT_MS) onSeekCompleted();
    if (resume.phase !== 'confirming') return false;
    if (++resume.events >= EVENT_BUDGET) return true;
    if (Math.abs(position - resume.target) > TOLERANCE_SECONDS) return false;
    resume.anchor ??= position;
    return position - resume.anchor >= ADVANCE_SECONDS;
  }

  return {
    /** Call this when the player begins a load, which starts at the video's beginning. */
    restart(): void {
      resume = { phase: 'loading' };
    },
    onSeekCompleted,
    onProgress({ position, duration }: { position: number; duration: number }): void {
      if (resume.phase !== 'settled') {
        if (!hasResumed(position, duration)) return;
        resume = { phase: 'settled' };
        onSettled();
      }
      if (position > 0) playhead.current = position;
    },
  };
}

/** The player's callbacks for resuming at the playhead, and whether it has. Progress causes no re-render. */
export function useVodResumeSeek(
  playhead: RefObject<number>,
  player: RefObject<PlayerAPI | null>,
  onVideoPlaying: (atMs: number) => void,
) {
  const [isResumed, setResumed] = useState(false);
  const onPlaying = useLatestRef(onVideoPlaying);
  const [handlers] = useState(() => {
    const { restart, ...events } = createResumeSeek(
      playhead,
      (seconds) => player.current?.seek(seconds),
      () => {
        setResumed(true);
        onPlaying.current(clock().now());
      },
    );
    return {
      ...events,
      restart() {
        restart();
        setResumed(false);
      },
    };
  });
  return { isResumed, ...handlers };
}
