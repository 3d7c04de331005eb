import type { DvrContent } from '#app/theatre-session';
import { isLoadedDuration, isWithinDvrGap } from '../dvr';

export const DVR_SKIP_SECONDS = 15;
export type SkipDirection = 'back' | 'forward';

export interface DvrSkipFacts {
  /** The archive of the broadcast that is live. */
  vodId: string;
  dvrContent: DvrContent | null;
  position: number;
  duration: number;
  /** Seconds since the stream began; null when that isn't known. */
  streamAge: number | null;
  gapSeconds: number;
}

/** Where a skip leads; null stands for live. */
export function dvrSkipTarget(
  direction: SkipDirection,
  steps: number,
  { vodId, dvrContent, position, duration, streamAge, gapSeconds }: DvrSkipFacts,
): DvrContent | null {
  if (!dvrContent) {
    if (direction === 'forward') return null;
    // The first step must get out of what counts as live.
    const offset = -Math.max(DVR_SKIP_SECONDS, gapSeconds) - DVR_SKIP_SECONDS * (steps - 1);
    return { vodId, offsetSeconds: streamAge === null ? offset : Math.max(0, streamAge + offset) };
  }
  const step = DVR_SKIP_SECONDS * steps * (direction === 'back' ? -1 : 1);
  const { offsetSeconds } = dvrContent;
  const isLoaded = isLoadedDuration(duration);
  if (!isLoaded && offsetSeconds < 0) {
    const offset = offsetSeconds + step;
    return direction === 'forward' && -offset < gapSeconds ? null : { ...dvrContent, offsetSeconds: offset };
  }
  // Until the archive has loaded, the player is still where it was before, and the stream's age stands in for the length.
  const target = Math.max(0, (isLoaded ? position : offsetSeconds) + step);
  const liveEdge = isLoaded ? duration : streamAge;
  const isBackAtLive =
    direction === 'forward' && liveEdge !== null && isWithinDvrGap(liveEdge, target, gapSeconds);
  return isBackAtLive ? null : { ...dvrContent, offsetSeconds: target };
}
