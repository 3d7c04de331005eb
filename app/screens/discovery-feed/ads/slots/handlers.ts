/*
 * Connects one feed slot to the viewer's actions: it reports display impressions and clicks, and
 * gives up on ads that aren't ready in time. The handlers look the slot up in the store at the
 * moment they are called, so they act on its current state without being rebuilt. Dropping goes
 * through the store's `removeSlot`, which keeps the slot but marks it as having no ad.
 * `useAdScrollProximityDrop` triggers that check when the viewer reaches or leaves the ad's row.
 */
import { useMemo } from 'react';
import { useOnChange } from '#app/platform';
import type { Track } from '#app/telemetry';
import { isFeedDisplayFormat, isVideoAdBid } from '../model';
import { type PlacedDisplayAd, reportDisplayClick, reportDisplayImpression } from './display-events';
import { useFeedAdStoreApiOptional } from './provider';
import { type FeedAdSlot, isAdFilled } from './store';

/** A slot that isn't ready is dropped once the viewer is within this many rows of it. */
export const FEED_AD_PREFETCH_DISTANCE = 1;

type Rows = readonly { type: string; id: string }[];

export interface FeedAdSlotHandlers {
  onDisplayImpression(placementId: string): void;
  onDisplayClick(placementId: string): void;
  onScroll(currentIndex: number, items: Rows): void;
}

/**
 * Returns null to keep the slot. At distance 2 nothing is dropped; at 1 or 0 a slot stays only if
 * it holds a display ad, or a video whose creative is ready. A slot that has already failed gets a
 * reason too, but `removeSlot` ignores it.
 */
function dropReason(slot: FeedAdSlot, distance: number): string | null {
  if (distance > FEED_AD_PREFETCH_DISTANCE) return null;
  if (isAdFilled(slot)) {
    const isReady = isFeedDisplayFormat(slot.bidFormat) || slot.creativeReady;
    return isReady ? null : 'Video ad creative not ready when user scrolled to it';
  }
  return distance === 0
    ? 'Ad not ready when user scrolled to it'
    : `Ad not ready within prefetch limit (${distance} position away)`;
}

/** One slot's handlers. They read the store when called, and do nothing outside its provider. */
export function useFeedAdSlotHandlers(placementId: string, track?: Track): FeedAdSlotHandlers {
  const store = useFeedAdStoreApiOptional();
  // The handlers keep their identity until the store, placement or `track` changes, so a slot
  // update alone doesn't give callers new functions.
  return useMemo(() => {
    const getSlot = () => store?.getState().slots.get(placementId);

    const withDisplayAd =
      (report: (ad: PlacedDisplayAd, track: Track | undefined) => void) => (id: string) => {
        const slot = getSlot();
        // Ignores calls for another placement, for a slot that isn't filled, and for video bids,
        // which these display reports don't cover.
        if (id !== placementId || !isAdFilled(slot) || !slot?.bid || isVideoAdBid(slot.bid)) return;
        // The format falls back only when the slot has none. The placement id doubles as the
        // impression id.
        const { bid, bidFormat: format = 'MID_FEED_DISPLAY', adType, adSessionId } = slot;
        report({ bid, format, adType, adSessionId, impressionId: id }, track);
      };

    return {
      onDisplayImpression: withDisplayAd(reportDisplayImpression),
      onDisplayClick: withDisplayAd(reportDisplayClick),
      onScroll(currentIndex, items) {
        items.forEach(({ type, id }, index) => {
          // Only this placement's own row can yield a slot. Other rows stop here without reading
          // the store.
          const slot = type === 'FeedAd' && id === placementId && getSlot();
          // The distance counts in both directions, so a row just passed is treated like the next
          // one.
          const reason = slot && dropReason(slot, Math.abs(index - currentIndex));
          if (reason) store?.getState().removeSlot(id, reason);
        });
      },
    };
  }, [store, placementId, track]);
}

/** Checks the slot when the viewer reaches or leaves its row, which stands first in `items`. Not on mount. */
export function useAdScrollProximityDrop(
  atAd: boolean,
  disabled: boolean,
  handlers: Pick<FeedAdSlotHandlers, 'onScroll'>,
  items: Rows,
): void {
  useOnChange(atAd, () => {
    // With the ad in row 0, arriving gives distance 0 and leaving gives distance 1. Both are
    // within the prefetch distance, so both can drop the slot.
    if (!disabled) handlers.onScroll(atAd ? 0 : 1, items);
  });
}
