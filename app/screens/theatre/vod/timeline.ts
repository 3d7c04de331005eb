import type { ProgressEvent } from '#app/player';
import type { TheatreStore } from '#app/theatre-session';
import { isLoadedDuration } from '../dvr';
import {
  isVodPastOriginalDuration,
  RESUME_RECORD_INTERVAL_SECONDS,
  recordVodPosition,
  shouldRecordVodPosition,
} from './resume';

/** A report this close to a seek's target shows that the seek has arrived. */
const LANDED_SECONDS = 2;
/** A seek that hasn't arrived after this many reports is given up. */
const MAX_REPORTS_IN_SEEK = 10;

interface VodTimelineOptions {
  store: TheatreStore;
  videoId: string;
  /** The video's length according to its metadata. */
  durationSeconds: number;
  /** The second at which to start; null leaves it to the player. */
  startSeconds: number | null;
  adsWorkaroundEnabled: boolean;
  seekPlayer(seconds: number): void;
  isAdPlaying(): boolean;
}

/**
 * A past broadcast's playhead. Seeks to the start once the player has loaded, shows a seek's target until the
 * player arrives, and records the position for resuming.
 */
export function createVodTimeline(options: VodTimelineOptions) {
  const { store, videoId, durationSeconds, startSeconds, adsWorkaroundEnabled } = options;
  let isLoaded = false;
  let resumeApplied = false;
  let seeking = startSeconds === null ? null : { target: startSeconds, reports: 0 };
  let recordedAt = startSeconds ?? 0;

  const position = () => store.getState().playbackPosition;
  const publish = (seconds: number, duration = store.getState().playbackDuration) =>
    store.getState().setPlaybackProgress({ position: seconds, duration });

  function record(seconds = position()): void {
    const isPlayingInterruptiveAd = options.isAdPlaying();
    if (!shouldRecordVodPosition({ isVertical: true, resumeApplied, isPlayingInterruptiveAd })) return;
    recordedAt = position();
    recordVodPosition(videoId, seconds);
  }

  return {
    /** Publishes the start, before the player has reported anything. */
    begin: () => publish(startSeconds ?? 0, durationSeconds),

    seek(target: number): void {
      seeking = { target, reports: 0 };
      publish(target);
      if (isLoaded) options.seekPlayer(target);
    },

    /** Call when the player loads the video again, which starts at 0. */
    onReload(): void {
      if (!isLoaded) return;
      isLoaded = false;
      seeking = { target: position(), reports: 0 };
    },

    onProgress(progress: ProgressEvent): void {
      if (!isLoadedDuration(progress.duration)) return;
      const isFirst = !isLoaded;
      isLoaded = true;
      if (seeking && Math.abs(progress.position - seeking.target) > LANDED_SECONDS) {
        if (isFirst) options.seekPlayer(seeking.target);
        if (++seeking.reports <= MAX_REPORTS_IN_SEEK) return;
      }
      seeking = null;
      resumeApplied = true;
      const own = { position: progress.position, duration: durationSeconds, adsWorkaroundEnabled };
      const duration = adsWorkaroundEnabled && durationSeconds > 0 ? durationSeconds : progress.duration;
      publish(isVodPastOriginalDuration(own) ? durationSeconds : progress.position, duration);
      if (!store.getState().videoFirstFrame) store.getState().setVideoFirstFrame(true);
      if (Math.abs(position() - recordedAt) >= RESUME_RECORD_INTERVAL_SECONDS) record();
    },

    /** Records the position now. A finished video is recorded at its full length, so that it starts over. */
    record: () =>
      record(store.getState().playbackState === 'ended' ? Math.max(position(), durationSeconds) : undefined),
  };
}
