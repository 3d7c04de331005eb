import type { ViewerId } from '#app/platform';
import type { ProgressEvent } from '#app/player';
import type { TheatreStore } from '#app/theatre-session';
import { isLoadedDuration } from '../dvr';
import {
  isVodPastOriginalDuration,
  RESUME_RECORD_INTERVAL_SECONDS,
  recordVodPosition,
  shouldRecordVodPosition,
} from './resume';
import type { VodStart } from './use-vod-start';

export interface VodTimelineStart extends Pick<VodStart, 'hasSeen'> {
  /** The second at which to start; null leaves it to the player. */
  startSeconds: number | null;
  adsWorkaroundEnabled: boolean;
}

/** How far from the end an engine may begin the recording of a broadcast that goes on. */
const LIVE_EDGE_SECONDS = 60;

/** Whether playback has begun there. A short video is that close to its end from its first second on. */
const isAtLiveEdge = ({ position, duration }: ProgressEvent) =>
  position > Math.max(duration / 2, duration - LIVE_EDGE_SECONDS);

interface VodTimelineOptions extends VodTimelineStart {
  store: TheatreStore;
  videoId: string;
  /** The video's length according to its metadata. */
  durationSeconds: number;
  seekPlayer(seconds: number): void;
  /** Who watches, as `useViewerId` tells. */
  getViewerId(): ViewerId;
  isAdPlaying(): boolean;
}

/** A past broadcast's playhead: shows where the viewer is, and records it for resuming. */
export function createVodTimeline(options: VodTimelineOptions) {
  const { store, videoId, durationSeconds, startSeconds, adsWorkaroundEnabled } = options;
  let resumeApplied = false;
  /** Whether the current player has told where it is. */
  let hasReported = false;
  let recordedAt = 0;

  const position = () => store.getState().playbackPosition;
  const publish = (seconds: number, duration = store.getState().playbackDuration) =>
    store.getState().setPlaybackProgress({ position: seconds, duration });

  function record(seconds = position()): void {
    const isPlayingInterruptiveAd = options.isAdPlaying();
    if (!shouldRecordVodPosition({ isVertical: true, resumeApplied, isPlayingInterruptiveAd })) return;
    recordedAt = position();
    recordVodPosition(options.getViewerId(), videoId, seconds, options.hasSeen);
  }

  return {
    /** Publishes the start, or where the viewer was when a gate closed, before the player has reported anything. */
    begin: () => publish(position() || (startSeconds ?? 0), durationSeconds),

    /** Takes a new player to where the viewer is. */
    onPlayerReady(): void {
      hasReported = false;
      if (startSeconds !== null || position() > 0) options.seekPlayer(position());
    },

    seek(target: number): void {
      publish(target);
      options.seekPlayer(target);
    },

    onProgress(progress: ProgressEvent): void {
      if (!isLoadedDuration(progress.duration)) return;
      const isFirst = !hasReported;
      hasReported = true;
      if (isFirst && position() === 0 && isAtLiveEdge(progress)) {
        options.seekPlayer(0);
        return;
      }
      const own = { position: progress.position, duration: durationSeconds, adsWorkaroundEnabled };
      const duration = adsWorkaroundEnabled && durationSeconds > 0 ? durationSeconds : progress.duration;
      publish(isVodPastOriginalDuration(own) ? durationSeconds : progress.position, duration);
      if (!store.getState().videoFirstFrame) store.getState().setVideoFirstFrame(true);
      // Playback from here on counts, even if the player never got to the start.
      if (!resumeApplied) recordedAt = position();
      resumeApplied = true;
      if (Math.abs(position() - recordedAt) >= RESUME_RECORD_INTERVAL_SECONDS) record();
    },

    /** Records the position now. A finished video is recorded at its full length, so that it starts over. */
    record: () =>
      record(store.getState().playbackState === 'ended' ? Math.max(position(), durationSeconds) : undefined),
  };
}
