import type { DvrContent, TheatreState } from '#app/theatre-session';
import { isLoadedDuration } from './seek-target';

/** The playhead and the live edge, in whole seconds from the start of the archive. */
export interface DvrWindow {
  dvrPosition: number;
  dvrDuration: number;
}

export const absoluteDvrOffset = ({ offsetSeconds }: DvrContent, liveEdge: number): number =>
  Math.floor(Math.max(0, offsetSeconds < 0 ? liveEdge + offsetSeconds : offsetSeconds));

/** The player reports no duration at live or before the archive has loaded, so the stream's age stands in. */
export function dvrWindowOf(
  state: Pick<TheatreState, 'dvrContent' | 'playbackPosition' | 'playbackDuration'>,
  streamAge: number | null,
): DvrWindow {
  const { dvrContent, playbackPosition, playbackDuration } = state;
  if (dvrContent && isLoadedDuration(playbackDuration)) {
    return { dvrPosition: Math.floor(playbackPosition), dvrDuration: Math.floor(playbackDuration) };
  }
  const dvrDuration = streamAge ?? 0;
  return { dvrPosition: dvrContent ? absoluteDvrOffset(dvrContent, dvrDuration) : dvrDuration, dvrDuration };
}
