/*
 * Times how long posters and videos take to appear, and emits a sample for each finished wait.
 * Each kind of wait has its own map of start times by item: focus, activation or visibility starts
 * an entry, a load or playback event ends it, and leaving the card drops it without a sample. A
 * poster that loads before anything waits for it is noted as ready, and later counts as a wait of
 * zero.
 */
import { clock } from '#app/platform';

/** One wait of the viewer for a card's poster or video, in epoch milliseconds. */
export interface CwtSample<Key extends string = string> {
  key: Key;
  itemId: string;
  startTimestamp: number;
  endTimestamp: number;
}

export const FREE_SCROLL_CWT_KEYS = {
  thumbnailFromFocus: 'feed-thumbnail-scroll-cwt',
  thumbnailFromViewable: 'feed-thumbnail-viewable-cwt',
  videoFromFocus: 'feed-video-scroll-cwt',
} as const;

export const SWIPE_CWT_KEYS = {
  thumbnailFromActivation: 'feed-thumbnail-swipe-cwt',
  videoFromActivation: 'feed-swipe-cwt',
} as const;

export type FreeScrollCwtKey = (typeof FREE_SCROLL_CWT_KEYS)[keyof typeof FREE_SCROLL_CWT_KEYS];

const wallClock = () => clock().now();

/** The running waits of one key, by item. */
function createWaits<Key extends string>(
  key: Key,
  emit: (sample: CwtSample<Key>) => void,
  now: () => number,
) {
  const starts = new Map<string, number>();
  return {
    has: (itemId: string) => starts.has(itemId),
    // Starting again replaces the earlier time, which onTapToPlay relies on.
    start: (itemId: string, at = now()) => void starts.set(itemId, at),
    drop: (itemId: string) => void starts.delete(itemId),
    clear: () => starts.clear(),
    /** Emits the item's wait, and returns whether there was one. */
    end(itemId: string, at = Number.NaN): boolean {
      const startTimestamp = starts.get(itemId);
      if (startTimestamp === undefined) return false;
      // Removed before emitting, so a second load or play event for the item gives no second
      // sample.
      starts.delete(itemId);
      // NaN, the default, or an infinite time falls back to the clock.
      emit({ key, itemId, startTimestamp, endTimestamp: Number.isFinite(at) ? at : now() });
      return true;
    },
  };
}

type Waits = ReturnType<typeof createWaits>;

/** Starts a poster's wait. A poster that is already there gives a wait of zero. */
function awaitPoster(waits: Waits, ready: Set<string>, itemId: string, isLoaded: boolean, at: number): void {
  waits.start(itemId, at);
  // The ready entry is tried first, so that it is used up even when the caller already knows of
  // the poster.
  if (ready.delete(itemId) || isLoaded) waits.end(itemId, at);
}

/** Measures the waits of a freely scrolling list. The first focused card belongs to the page load, and is left out. */
export function createFreeScrollCwtTracker(
  emit: (sample: CwtSample<FreeScrollCwtKey>) => void,
  now = wallClock,
) {
  const posterFromFocus = createWaits(FREE_SCROLL_CWT_KEYS.thumbnailFromFocus, emit, now);
  const posterFromViewable = createWaits(FREE_SCROLL_CWT_KEYS.thumbnailFromViewable, emit, now);
  const video = createWaits(FREE_SCROLL_CWT_KEYS.videoFromFocus, emit, now);
  const all = [posterFromFocus, posterFromViewable, video];
  const readyPosters = new Set<string>();
  let isMeasuring = false;
  let unmeasuredItem: string | null = null;
  return {
    onItemFocused(itemId: string, posterLoaded: boolean, options?: { measure?: boolean }): void {
      if (!isMeasuring || options?.measure === false) {
        isMeasuring = true;
        unmeasuredItem = itemId;
        // The item may have become viewable before it got the focus, so that wait goes as well.
        for (const waits of all) waits.drop(itemId);
        return;
      }
      const at = now();
      awaitPoster(posterFromFocus, readyPosters, itemId, posterLoaded, at);
      video.start(itemId, at);
    },
    onItemUnfocused(itemId: string): void {
      // The viewable wait runs on, because a row can lose the focus and still be on screen.
      posterFromFocus.drop(itemId);
      video.drop(itemId);
    },
    onItemViewable(itemId: string, posterLoaded: boolean): void {
      if (itemId !== unmeasuredItem)
        awaitPoster(posterFromViewable, readyPosters, itemId, posterLoaded, now());
    },
    onItemUnviewable(itemId: string): void {
      posterFromViewable.drop(itemId);
      // Once out of view it is an ordinary row, whose next appearance is measured.
      if (itemId === unmeasuredItem) unmeasuredItem = null;
    },
    onThumbnailLoaded(itemId: string): void {
      // Both calls must run, as one load can end two waits: viewable at 1,000, focused at 1,400
      // and loaded at 1,900 gives 500 from focus and 900 from viewable.
      const wasFocused = posterFromFocus.end(itemId);
      const wasViewable = posterFromViewable.end(itemId);
      if (!wasFocused && !wasViewable) readyPosters.add(itemId);
    },
    onThumbnailUnavailable(itemId: string): void {
      readyPosters.delete(itemId);
      posterFromFocus.drop(itemId);
      posterFromViewable.drop(itemId);
    },
    onThumbnailUnmounted: (itemId: string): void => void readyPosters.delete(itemId),
    onVideoPlaying: (itemId: string, at?: number): void => void video.end(itemId, at),
    onTapToPlay(itemId: string): void {
      // Counts from the tap instead: focused at 2,000, tapped at 5,000 and playing at 5,300 is a
      // wait of 300. Without a running wait, a tap starts none.
      if (video.has(itemId)) video.start(itemId);
    },
    reset(): void {
      for (const waits of all) waits.clear();
      readyPosters.clear();
      isMeasuring = false;
      unmeasuredItem = null;
    },
  };
}

/** Measures the waits of a paged list, from the second card on. */
export function createSwipeCwtTracker(emit: (sample: CwtSample) => void, now = wallClock) {
  const poster = createWaits(SWIPE_CWT_KEYS.thumbnailFromActivation, emit, now);
  const video = createWaits(SWIPE_CWT_KEYS.videoFromActivation, emit, now);
  const readyPosters = new Set<string>();
  let isMeasuring = false;
  function dropWaits(itemId: string): void {
    poster.drop(itemId);
    video.drop(itemId);
  }
  return {
    onItemActivated(itemId: string, posterLoaded: boolean, options?: { measure?: boolean }): void {
      // The first card only switches measuring on. A later one with measure set to false is
      // skipped too, but the one after it is measured.
      if (!isMeasuring || options?.measure === false) {
        isMeasuring = true;
        dropWaits(itemId);
        return;
      }
      const at = now();
      awaitPoster(poster, readyPosters, itemId, posterLoaded, at);
      // Shares the poster's start, so that both waits count from the same moment.
      video.start(itemId, at);
    },
    onItemDeactivated: dropWaits,
    onThumbnailLoaded(itemId: string): void {
      if (!poster.end(itemId)) readyPosters.add(itemId);
    },
    onThumbnailUnavailable(itemId: string): void {
      readyPosters.delete(itemId);
      poster.drop(itemId);
    },
    // Affects only a poster that was noted as ready; a running wait goes on.
    onThumbnailInvalidated: (itemId: string): void => void readyPosters.delete(itemId),
    onVideoAbandoned: video.drop,
    onVideoPlaying: (itemId: string, at?: number): void => void video.end(itemId, at),
    reset(): void {
      poster.clear();
      video.clear();
      readyPosters.clear();
      isMeasuring = false;
    },
  };
}
