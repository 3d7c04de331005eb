import { isRecord, type ViewerId } from '#app/platform';
import { changeForViewer, changeStorageValue, createViewerStorageKey, type StorageKey } from '#app/storage';
import { isLoadedDuration } from '../dvr';

export const RESUME_RECORD_INTERVAL_SECONDS = 20;

/** In whole seconds by video id. Entries are checked when read. */
export type VodPositions = Readonly<Record<string, unknown>>;

/** Where the viewer left each past broadcast. Some take up an old one again after a year, so none is dropped. */
export const recordedVodPositions = createViewerStorageKey<VodPositions>(
  'recordedVodPositions',
  {},
  isRecord,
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

/**
 * Records where the viewer is, once the service has named them. `hasSeen` tells whether a record was known when the video
 * started. If not, the viewer may never have got to their former place, so only a later one replaces it.
 */
export function recordVodPosition(
  viewerId: ViewerId,
  videoId: string,
  seconds: number,
  hasSeen: (record: StorageKey<VodPositions>) => boolean,
): void {
  const position = normalizeRecordedVodPosition(seconds);
  if (position === null) return;
  changeForViewer(recordedVodPositions, viewerId, (record) =>
    changeStorageValue(record, (before) => {
      const left = before[videoId];
      const isKept = !hasSeen(record) && isPosition(left) && left > position;
      return isKept ? before : { ...before, [videoId]: position };
    }),
  );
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
