/*
 * Feeds the free-scroll wait tracker with focus, visible rows, posters and videos, and reports its
 * samples as custom events on the latency root. The hook derives the focused row from the active
 * card store and the feed store, while the functions it returns take the events of the list and
 * its rows. Both paths meet in one closure, whose state lasts as long as the latency root stays
 * the same.
 */
import { useEffect, useMemo } from 'react';
import type { RootLatencyTracker } from '#app/telemetry';
import { useActiveCardStoreApi } from '../focus';
import { type CwtSeries, FEED_TAB_INDEX } from '../model';
import { useFeedStoreApi } from '../store';
import { createFreeScrollCwtTracker, FREE_SCROLL_CWT_KEYS, type FreeScrollCwtKey } from './wait-trackers';

const LABELS: Record<FreeScrollCwtKey, string> = {
  [FREE_SCROLL_CWT_KEYS.thumbnailFromFocus]: 'Feed Thumbnail After Focus',
  [FREE_SCROLL_CWT_KEYS.thumbnailFromViewable]: 'Feed Thumbnail After Viewable',
  [FREE_SCROLL_CWT_KEYS.videoFromFocus]: 'Feed Video After Focus',
};

/** Turns the events of the Live list and its rows into wait-time samples. Rows are named by their edges' ids. */
export function createFeedWaits(root: Pick<RootLatencyTracker, 'reportCustomEvent'>) {
  const seriesByRow = new Map<string, CwtSeries>();
  // Outlives a change of feed and a measured wait, unlike the tracker's own set, so coming back to
  // a loaded poster gives a wait of zero.
  const loadedPosters = new Set<string>();
  let viewable: readonly string[] = [];
  let focused: string | undefined;
  let feed: string | undefined;

  const tracker = createFreeScrollCwtTracker(({ key, itemId, ...times }) => {
    const series = seriesByRow.get(itemId);
    root.reportCustomEvent({
      group: 'Customer Wait Time',
      key: series ? `${series.keyPrefix}-${key}` : key,
      label: series ? `${series.labelPrefix} ${LABELS[key]}` : LABELS[key],
      ...times,
    });
  });

  return {
    /** Sets the active card. Another `feedId` (a refresh, a chip, another tab) starts over with an unmeasured card. */
    setFocus(feedId: string | undefined, rowId: string | undefined): void {
      // Has to come before the row check: a new feed may have the same row in focus, which must
      // then count as a first card again.
      if (feedId !== feed) {
        feed = feedId;
        focused = undefined;
        viewable = [];
        tracker.reset();
      }
      // The stores also call this for changes that leave the focus alone, and going on would
      // restart the running waits.
      if (rowId === focused) return;
      if (focused) tracker.onItemUnfocused(focused);
      focused = rowId;
      if (rowId) tracker.onItemFocused(rowId, loadedPosters.has(rowId));
    },
    onVisibleRows(rowIds: readonly string[]): void {
      // A covered feed lays its rows out again when the phone turns, but nobody waits for them.
      if (feed === undefined) return;
      // Compares with the rows of the last call. From a, b to b, c, the wait of a is dropped, c
      // starts one, and b keeps its first start time.
      for (const id of viewable) if (!rowIds.includes(id)) tracker.onItemUnviewable(id);
      for (const id of rowIds) if (!viewable.includes(id)) tracker.onItemViewable(id, loadedPosters.has(id));
      viewable = rowIds;
    },
    onCwtSeries: (rowId: string, series: CwtSeries): void => void seriesByRow.set(rowId, series),
    onThumbnailLoaded(rowId: string): void {
      loadedPosters.add(rowId);
      tracker.onThumbnailLoaded(rowId);
    },
    onThumbnailUnavailable(rowId: string): void {
      loadedPosters.delete(rowId);
      tracker.onThumbnailUnavailable(rowId);
    },
    // Leaves a running wait alone, where an unavailable poster drops it.
    onThumbnailUnmounted(rowId: string): void {
      loadedPosters.delete(rowId);
      tracker.onThumbnailUnmounted(rowId);
    },
    onVideoPlaying: tracker.onVideoPlaying,
    onTapToPlay: tracker.onTapToPlay,
  };
}

export type FeedWaits = ReturnType<typeof createFeedWaits>;

/** Measures how long the viewer waits for the posters and videos of the Live tab. Causes no re-renders. */
export function useFreeScrollCwt(latencyRoot: RootLatencyTracker, feedVisible: boolean): FeedWaits {
  const store = useFeedStoreApi();
  const activeCard = useActiveCardStoreApi();
  const waits = useMemo(() => createFeedWaits(latencyRoot), [latencyRoot]);
  useEffect(() => {
    if (!feedVisible) return;
    function followFocus(): void {
      const { activeTab, activeIndex } = activeCard.getState();
      const { sessions, activeKeyByTab } = store.getState();
      const session = activeTab === FEED_TAB_INDEX.live ? sessions[activeKeyByTab.live ?? ''] : undefined;
      waits.setFocus(session?.clientSessionID, session?.filteredEdges[activeIndex]?.id);
    }
    // The subscriptions tell only of later changes, so the card that is already active is set
    // here.
    followFocus();
    const subscriptions = [activeCard.subscribe(followFocus), store.subscribe(followFocus)];
    return () => {
      for (const unsubscribe of subscriptions) unsubscribe();
      // Without a feed id, layouts of the covered list are ignored, and the card in focus on
      // return is unmeasured.
      waits.setFocus(undefined, undefined);
    };
  }, [waits, store, activeCard, feedVisible]);
  return waits;
}
