import { type ViewerId, withNewest } from '#app/platform';
import { createViewerStorageKey, getStorageValue, isStorageHydrated, setStorageValue } from '#app/storage';
import { isLoadedDuration } from '../dvr';

export const RESUME_RECORD_INTERVAL_SECONDS = 20;
/** The most videos to remember: the whole record is written at each interval. */
const MAX_RECORDED = 200;

/** Where the viewer left each past broadcast, in whole seconds by video id. Entries are checked when read. */
export const recordedVodPositions = createViewerStorageKey<Readonly<Record<string, unknown>>>(
  'recordedVodPositions',
  {},
  (value) => typeof value === 'object' && value !== null && !Array.isArray(value),
);

export const isPosition = (value: unknown): value is number =>
  typeof value === 'number' && Number.isFinite(value) && value >= 0;

/** Where playback starts; null leaves it to the player. */
export function resolveVodResumePosition(input: {
  storedPosition: unknown;
  adsWorkaroundEnabled: boolean;
}): number | null {
  if (isPosition(input.storedPosition)) return input.storedPosition;
  return input.adsWorkaroundEnabled ? 0 : null;
}

/** A start at or past the end plays the video again from its beginning. */
export const resolveResumeReplayStart = (startSeconds: number, durationSeconds: number): number =>
  isLoadedDuration(durationSeconds) && durationSeconds <= Math.floor(startSeconds) ? 0 : startSeconds;

export const shouldRecordVodPosition = (facts: {
  isVertical: boolean;
  resumeApplied: boolean;
  isPlayingInterruptiveAd: boolean;
}): boolean => facts.isVertical && facts.resumeApplied && !facts.isPlayingInterruptiveAd;

export const normalizeRecordedVodPosition = (seconds: number): number | null =>
  isPosition(seconds) ? Math.round(seconds) : null;

/** Records a position, unless the service hasn't named its viewer yet. */
export function recordVodPosition(viewerId: ViewerId, videoId: string, seconds: number): void {
  const position = normalizeRecordedVodPosition(seconds);
  const key = recordedVodPositions.of(viewerId);
  // Writing before the record has been read would drop the other videos' entries.
  if (position === null || viewerId === undefined || !isStorageHydrated(key)) return;
  setStorageValue(key, withNewest(getStorageValue(key), videoId, position, MAX_RECORDED));
}

/** Whether stitched ads have carried the player's position beyond the video's own length. */
export const isVodPastOriginalDuration = (facts: {
  position: number;
  duration: number;
  adsWorkaroundEnabled: boolean;
}): boolean =>
  facts.adsWorkaroundEnabled && isLoadedDuration(facts.duration) && facts.position > facts.duration;

export const isVodEnded = (facts: { isComplete: boolean; isManifestNotFound: boolean }): boolean =>
  facts.isComplete || facts.isManifestNotFound;
