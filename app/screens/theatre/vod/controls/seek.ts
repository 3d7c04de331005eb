/*
 * Works out where a seek lands and describes it for analytics.
 */
import { isLoadedDuration } from '../../dvr';

export const JUMP_BACK_SECONDS = 10;
export const JUMP_FORWARD_SECONDS = 30;

export type VodSeekSource = 'scrubber' | 'back-button' | 'forward-button';

export function clampSeekTarget(target: number, duration: number): number {
  const seconds = Math.max(target, 0);
  // Until the length is known, only the lower bound holds. With 3600 seconds loaded, a jump
  // forward from 3590 gives 3600; a jump back from 4 gives 0.
  return isLoadedDuration(duration) ? Math.min(seconds, duration) : seconds;
}

export const seekBackTarget = (position: number, duration: number): number =>
  clampSeekTarget(position - JUMP_BACK_SECONDS, duration);

export const seekForwardTarget = (position: number, duration: number): number =>
  clampSeekTarget(position + JUMP_FORWARD_SECONDS, duration);

const TRIGGERS: ReadonlyMap<string, string> = new Map<VodSeekSource, string>([
  ['scrubber', 'seek_bar'],
  ['back-button', 'seek_back_button'],
  ['forward-button', 'seek_forward_button'],
]);

/**
 * Undefined for a source that isn't in the map.
 */
export const vodSeekTrigger = (source: string): string | undefined => TRIGGERS.get(source);

/**
 * Offsets are rounded to whole seconds, so a short seek may report two equal ones.
 */
export const buildVodSeekEventProperties = (seek: {
  source: string;
  vodId: string;
  playbackId: string | undefined;
  currentSeconds: number;
  targetSeconds: number;
}) => ({
  seek_trigger: vodSeekTrigger(seek.source),
  vod_id: seek.vodId,
  playback_id: seek.playbackId,
  current_offset: Math.round(seek.currentSeconds),
  target_offset: Math.round(seek.targetSeconds),
});
