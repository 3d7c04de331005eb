import type { LevelDetails } from 'hls.js';

interface Cue {
  /** On the player's timeline, in seconds. */
  at: number;
  text: string;
}

/** Cues further back are over; a viewer who joins gets only what still goes on. */
const LATE_SECONDS = 1;

/** Hands over the stream's timed texts, each when its moment is reached. */
export function createTextCues(emit: (text: string) => void) {
  const known = new Set<string>();
  const waiting: Cue[] = [];

  return {
    read({ dateRanges }: LevelDetails, now: number): void {
      for (const range of Object.values(dateRanges)) {
        if (!range || known.has(range.id) || !Number.isFinite(range.startTime)) continue;
        known.add(range.id);
        if (range.startTime + (range.duration ?? 0) < now - LATE_SECONDS) continue;
        waiting.push({ at: range.startTime, text: JSON.stringify(range.attr) });
        waiting.sort((a, b) => a.at - b.at);
      }
    },
    advance(now: number): void {
      while (waiting[0] && waiting[0].at <= now) emit((waiting.shift() as Cue).text);
    },
  };
}
