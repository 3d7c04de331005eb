import type { PlayerAPI, ProgressEvent } from '#app/player';
import type { DvrContent, TheatreStore } from '#app/theatre-session';
import {
  dvrNativeSeekLanded,
  dvrSeeksLoadedArchive,
  dvrTargetFor,
  effectiveDvrPlaybackRate,
  hasCaughtUpToLive,
  isLoadedDuration,
  isWithinDvrGap,
} from '../dvr';

/** Seconds from its target at which a seek has arrived. */
const SEEK_TOLERANCE = 2;
/** Give up waiting for a seek after this many progress reports. */
const SEEK_PATIENCE = 10;

interface RewindPlaybackOptions {
  store: TheatreStore;
  getPlayer(): PlayerAPI | null;
  getGapSeconds(): number;
}

/**
 * Seeks the player for rewinds, and returns to live once caught up. Every progress report passes through
 * here, so that a bar shows the target during a seek.
 */
export function createRewindPlayback({ store, getPlayer, getGapSeconds }: RewindPlaybackOptions) {
  let content: DvrContent | null = null;
  /** Waits until the archive has loaded. */
  let pendingOffset: number | null = null;
  let seek: { target: number; reports: number } | null = null;
  let leftGap = false;

  const publish = (progress: ProgressEvent) => store.getState().setPlaybackProgress(progress);

  function seekTo(target: number, duration: number): void {
    getPlayer()?.seek(target);
    seek = { target, reports: 0 };
    pendingOffset = null;
    publish({ position: target, duration });
  }

  function onArchiveLoaded(offset: number, progress: ProgressEvent) {
    const target = dvrTargetFor(offset, progress.duration);
    if (!dvrNativeSeekLanded(target, progress.position)) return seekTo(target, progress.duration);
    pendingOffset = null;
    seek = null;
    publish(progress);
  }

  function onProgressInSeek({ target }: { target: number }, progress: ProgressEvent, reports: number) {
    const { position, duration } = progress;
    const hasLanded = isLoadedDuration(duration) && Math.abs(position - target) <= SEEK_TOLERANCE;
    if (hasLanded || reports > SEEK_PATIENCE) {
      seek = null;
      return publish(progress);
    }
    seek = { target, reports };
    publish({ position: target, duration: duration > 0 ? duration : store.getState().playbackDuration });
  }

  return {
    onContentChanged(next: DvrContent | null): void {
      const previous = content;
      content = next;
      leftGap = false;
      if (!next) {
        pendingOffset = null;
        seek = null;
        // Reset the duration at live: the archive's would let the next rewind seek before it has loaded.
        if (previous) publish({ position: 0, duration: 0 });
        return;
      }
      const { playbackDuration } = store.getState();
      if (getPlayer() && dvrSeeksLoadedArchive(previous, next, playbackDuration)) {
        seekTo(dvrTargetFor(next.offsetSeconds, playbackDuration), playbackDuration);
      } else {
        pendingOffset = next.offsetSeconds;
      }
    },

    /** Call when a new player replaces the last one. It loads the archive from its start, so this seeks back. */
    onPlayerReplaced(): void {
      const { playbackPosition, playbackDuration } = store.getState();
      if (!content || pendingOffset !== null) return;
      seek = null;
      pendingOffset = isLoadedDuration(playbackDuration) ? playbackPosition : content.offsetSeconds;
    },

    onProgress(progress: ProgressEvent) {
      const { position, duration } = progress;
      if (pendingOffset !== null && isLoadedDuration(duration)) {
        return onArchiveLoaded(pendingOffset, progress);
      }
      if (seek) return onProgressInSeek(seek, progress, seek.reports + 1);
      const theatre = store.getState();
      if (theatre.dvrContent) {
        const gap = getGapSeconds();
        if (hasCaughtUpToLive(progress, effectiveDvrPlaybackRate(theatre), gap, leftGap)) {
          return theatre.setDvrContent(null);
        }
        if (isLoadedDuration(duration)) leftGap = !isWithinDvrGap(duration, position, gap);
      }
      publish(progress);
    },
  };
}
