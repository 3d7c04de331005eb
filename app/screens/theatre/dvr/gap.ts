import { useMaybeFlagInteger } from '#app/platform';
import type { TheatreState } from '#app/theatre-session';
import { isLoadedDuration } from './seek-target';

/** Seconds before the live edge that count as live. */
export const DEFAULT_DVR_GAP_SECONDS = 20;
const GAP_FLAG = 'quenby-gap-seconds';

/** Within this distance of live, a rewind that never left the gap has caught up. */
const CAUGHT_UP_SECONDS = 2;
const STEP_SECONDS = 10;

export const DVR_HOLD_RATE = 2;

export function useDvrGapSeconds(): number {
  const seconds = useMaybeFlagInteger(GAP_FLAG, DEFAULT_DVR_GAP_SECONDS);
  return seconds > 0 ? seconds : DEFAULT_DVR_GAP_SECONDS;
}

export const isWithinDvrGap = (liveEdge: number, position: number, gap: number): boolean =>
  liveEdge - position < gap;

/** Whether a rewind that plays faster than real time should switch back to live. */
export function hasCaughtUpToLive(
  { position, duration }: { position: number; duration: number },
  playbackRate: number,
  gap: number,
  /** Whether playback has been outside the gap. */
  leftGap: boolean,
): boolean {
  if (playbackRate <= 1 || !isLoadedDuration(duration)) return false;
  return duration - position < (leftGap ? gap : CAUGHT_UP_SECONDS);
}

/** Where a screen reader's step on a rewind bar leads. A step back never ends where it would count as live. */
export const dvrA11yStepTarget = (action: string, position: number, liveEdge: number, gap: number): number =>
  action === 'increment'
    ? Math.min(position + STEP_SECONDS, liveEdge)
    : Math.max(0, Math.min(position - STEP_SECONDS, liveEdge - gap));

export const effectiveDvrPlaybackRate = (
  state: Pick<TheatreState, 'dvrHoldBoost' | 'dvrPlaybackRate'>,
): number => (state.dvrHoldBoost ? DVR_HOLD_RATE : state.dvrPlaybackRate);
