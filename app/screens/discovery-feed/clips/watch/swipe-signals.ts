/*
 * Forwards what happens to a clip's poster and video to the tracker. The signals are created once
 * and read the current props through a ref, so callers can hold on to them across renders. Poster
 * reports share one record of the last key reported, which is cleared when the poster changes.
 */
import { useEffect, useState } from 'react';
import { useLatestRef } from '#app/platform';
import type { SwipeCwtTracker } from '../../tracking';

/**
 * A symbol, because null and undefined are themselves poster keys that can be reported.
 */
const NOTHING_REPORTED = Symbol('nothing reported');

type PosterKey = string | null | undefined;

/** Passes a clip's poster and video events to the swipe wait-time tracker; each poster is reported once. */
export function useClipSwipeCwtSignals(
  itemId: string | undefined,
  posterKey: PosterKey,
  tracker: SwipeCwtTracker,
) {
  const latest = useLatestRef({ itemId, posterKey, tracker });
  const [{ signals, invalidate }] = useState(() => {
    let reported: PosterKey | typeof NOTHING_REPORTED = NOTHING_REPORTED;
    function notify(call: (tracker: SwipeCwtTracker, itemId: string) => void): void {
      const { itemId, tracker } = latest.current;
      // Without an item ID the call is dropped before `reported` is set, so the poster can still
      // be reported later.
      if (itemId) call(tracker, itemId);
    }
    const posterReport = (method: 'onThumbnailLoaded' | 'onThumbnailUnavailable') => () =>
      notify((waits, id) => {
        // Loaded and unavailable share this check, so the first of them wins for a given poster.
        if (reported === latest.current.posterKey) return;
        reported = latest.current.posterKey;
        waits[method](id);
      });
    return {
      invalidate(): void {
        reported = NOTHING_REPORTED;
        notify((waits, id) => waits.onThumbnailInvalidated(id));
      },
      signals: {
        reportPosterLoaded: posterReport('onThumbnailLoaded'),
        reportPosterUnavailable: posterReport('onThumbnailUnavailable'),
        reportVideoPlaying: (occurredAt?: number) =>
          notify((waits, id) => waits.onVideoPlaying(id, occurredAt)),
        reportVideoAbandoned: () => notify((waits, id) => waits.onVideoAbandoned(id)),
      },
    };
  });
  // When the key changes, React runs the old cleanup first. Going from an image to null thus
  // invalidates, then reports unavailable. Unmounting invalidates too.
  useEffect(() => {
    if (!posterKey) signals.reportPosterUnavailable();
    return invalidate;
  }, [posterKey, signals, invalidate]);
  return signals;
}

export type ClipSwipeSignals = ReturnType<typeof useClipSwipeCwtSignals>;
