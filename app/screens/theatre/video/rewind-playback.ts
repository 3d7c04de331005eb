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

interface RewindPlaybackOptions {
  store: TheatreStore;
  getPlayer(): PlayerAPI | null;
  getGapSeconds(): number;
}

/** Seeks the player for rewinds, and returns to live once caught up. Every progress report passes through here. */
export function createRewindPlayback({ store, getPlayer, getGapSeconds }: RewindPlaybackOptions) {
  let content: DvrContent | null = null;
  /** Waits until the archive has loaded: only then is its end known. */
  let pendingOffset: number | null = null;
  let leftGap = false;

  const publish = (progress: ProgressEvent) => store.getState().setPlaybackProgress(progress);

  function seekTo(target: number, duration: number): void {
    pendingOffset = null;
    getPlayer()?.seek(target);
    // The player reports again once it has arrived.
    publish({ position: target, duration });
  }

  return {
    onContentChanged(next: DvrContent | null): void {
      const previous = content;
      content = next;
      leftGap = false;
      if (!next) {
        pendingOffset = null;
        if (!previous) return;
        // Reset the duration at live: the archive's would let the next rewind seek before it has loaded.
        publish({ position: 0, duration: 0 });
        // The speed was for catching up. The next look back would be cut short by it.
        store.getState().setDvrPlaybackRate(1);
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
      pendingOffset = isLoadedDuration(playbackDuration) ? playbackPosition : content.offsetSeconds;
    },

    onProgress(progress: ProgressEvent) {
      const { position, duration } = progress;
      if (pendingOffset !== null && isLoadedDuration(duration)) {
        // Chosen by the stream's age, a place can lie beyond the archive, which lacks the breaks in the broadcaster's connection.
        const last = Math.max(0, duration - getGapSeconds());
        const target = dvrTargetFor(Math.min(pendingOffset, last), duration);
        if (!dvrNativeSeekLanded(target, position)) return seekTo(target, duration);
        pendingOffset = null;
        return publish(progress);
      }
      const theatre = store.getState();
      if (theatre.dvrContent) {
        const gap = getGapSeconds();
        // The archive of a broadcast that is over plays to its very end.
        const { isLive } = theatre.videoLoadingContext;
        if (isLive && hasCaughtUpToLive(progress, effectiveDvrPlaybackRate(theatre), gap, leftGap)) {
          return theatre.setDvrContent(null);
        }
        if (isLoadedDuration(duration)) leftGap = !isWithinDvrGap(duration, position, gap);
      }
      publish(progress);
    },
  };
}
