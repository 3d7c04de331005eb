import type { LevelDetails } from 'hls.js';

interface Cue {
  /** When the cue starts, in seconds on the player's timeline. */
  at: number;
  until: number;
  /** Whether the stream returns from an ad break with this cue. */
  endsBreak: boolean;
  text: string;
}

/** Cues further back are over; a viewer who joins gets only what still goes on. */
const LATE_SECONDS = 1;

/** Hands over the stream's timed texts, each when its moment is reached. */
export function createTextCues(emit: (text: string) => void) {
  const known = new Set<string>();
  let waiting: Cue[] = [];

  return {
    read({ dateRanges }: Pick<LevelDetails, 'dateRanges'>, now: number): void {
      for (const range of Object.values(dateRanges)) {
        if (!range || known.has(range.id) || !Number.isFinite(range.startTime)) continue;
        known.add(range.id);
        const until = range.startTime + (range.duration ?? 0);
        if (until < now - LATE_SECONDS) continue;
        const endsBreak = range.class === 'vexora-stream-source';
        waiting.push({ at: range.startTime, until, endsBreak, text: JSON.stringify(range.attr) });
        waiting.sort((a, b) => a.at - b.at);
      }
    },
    /**
     * Drops the cues that a seek jumps over, also the first seek to the live edge: the app would count ads that
     * nobody saw. An ad that still runs keeps its cues, and a break keeps its end.
     */
    skipTo(now: number): void {
      const latest = waiting.findLast((cue) => cue.at <= now && (cue.endsBreak || cue.until > now));
      const keptFrom = Math.min(now - LATE_SECONDS, latest && !latest.endsBreak ? latest.at : now);
      waiting = waiting.filter((cue) => cue.endsBreak || cue.at >= keptFrom);
    },
    advance(now: number): void {
      while (waiting[0] && waiting[0].at <= now) emit((waiting.shift() as Cue).text);
    },
  };
}
