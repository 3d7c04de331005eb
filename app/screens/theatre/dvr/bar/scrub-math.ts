import type { PlayerMode } from '#app/theatre-session';
import { clampFraction } from '../scrubber';

/** Touches this close to the band's left edge all reach the start, which a finger can't hit exactly. */
export const EDGE_REACH_PX = 24;

interface RewindWindow {
  liveEdgeSeconds: number;
  gapSeconds: number;
}

export interface ScrubTarget {
  offsetSeconds: number;
  /** Whether the target is the live edge. */
  snapped: boolean;
}

/** The last second that a rewound position may take. */
export const seekableEnd = (liveEdgeSeconds: number, gapSeconds: number): number =>
  Math.max(0, liveEdgeSeconds - gapSeconds);

/** Where an offset lies on the line. While the live dot shows, the dot stands for the gap. */
export function lineFraction(input: RewindWindow & { offsetSeconds: number; dotShown: boolean }): number {
  const { offsetSeconds, liveEdgeSeconds, gapSeconds, dotShown } = input;
  const span = dotShown ? seekableEnd(liveEdgeSeconds, gapSeconds) : liveEdgeSeconds;
  return span > 0 ? clampFraction(offsetSeconds / span) : 0;
}

/** The second that a finger points at. Only the zone right of the line reaches live. */
export function scrubTargetForX(
  input: RewindWindow & { x: number; bandWidth: number; lineInsetRight: number },
): ScrubTarget {
  const { x, bandWidth, lineInsetRight, liveEdgeSeconds, gapSeconds } = input;
  const lineEnd = bandWidth - lineInsetRight;
  if (x > lineEnd) return { offsetSeconds: liveEdgeSeconds, snapped: true };
  const usable = lineEnd - EDGE_REACH_PX;
  const fraction = clampFraction(usable > 0 ? (x - EDGE_REACH_PX) / usable : x / Math.max(lineEnd, 1));
  return { offsetSeconds: fraction * seekableEnd(liveEdgeSeconds, gapSeconds), snapped: false };
}

export const showsDvrChrome = (playerMode: PlayerMode): boolean => playerMode !== 'chat-only';
