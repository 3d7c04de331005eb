import { useEffect, useMemo } from 'react';
import type { RootLatencyTracker } from '#app/telemetry';
import { useActiveCardStoreApi } from '../focus';
import { FEED_TAB_INDEX } from '../model';
import { sessionOfTab, useFeedStoreApi } from '../store';
import { createSwipeCwtTracker, SWIPE_CWT_KEYS } from './wait-trackers';

export type SwipeCwtTracker = ReturnType<typeof createSwipeCwtTracker>;

/** Measures how long the viewer waits for a clip's poster and video after a swipe. Causes no re-renders. */
export function useSwipeCwt(latencyRoot: RootLatencyTracker, feedVisible: boolean): SwipeCwtTracker {
  const store = useFeedStoreApi();
  const activeCard = useActiveCardStoreApi();
  const tracker = useMemo(() => {
    // The tracker forgets a loaded poster once it has measured it, but the viewer may swipe back.
    const loaded = new Set<string>();
    const waits = createSwipeCwtTracker(({ key, startTimestamp, endTimestamp }) =>
      latencyRoot.reportCustomEvent({
        group: 'Customer Wait Time',
        key,
        label:
          key === SWIPE_CWT_KEYS.videoFromActivation
            ? 'Feed Video After Swipe'
            : 'Feed Thumbnail After Swipe',
        startTimestamp,
        endTimestamp,
      }),
    );
    return {
      ...waits,
      onItemActivated: (id, isLoaded, options) =>
        waits.onItemActivated(id, isLoaded || loaded.has(id), options),
      onThumbnailLoaded(id) {
        loaded.add(id);
        waits.onThumbnailLoaded(id);
      },
      onThumbnailInvalidated(id) {
        loaded.delete(id);
        waits.onThumbnailInvalidated(id);
      },
    } satisfies SwipeCwtTracker;
  }, [latencyRoot]);

  useEffect(() => {
    if (!feedVisible) return;
    let feedId: string | undefined;
    let activeId: string | undefined;
    function followActiveClip(): void {
      const { activeTab, activeIndex } = activeCard.getState();
      const session = activeTab === FEED_TAB_INDEX.clips ? sessionOfTab(store, activeTab) : undefined;
      const id = session?.filteredEdges[activeIndex]?.id;
      if (id === activeId) return;
      if (activeId) tracker.onItemDeactivated(activeId);
      // The first clip after a refresh, a chip or a return to the tab wasn't swiped to.
      const measure = activeId !== undefined && feedId === session?.clientSessionID;
      if (id) tracker.onItemActivated(id, false, { measure });
      feedId = session?.clientSessionID;
      activeId = id;
    }
    followActiveClip();
    const subscriptions = [activeCard.subscribe(followActiveClip), store.subscribe(followActiveClip)];
    return () => {
      for (const unsubscribe of subscriptions) unsubscribe();
      tracker.reset();
    };
  }, [tracker, store, activeCard, feedVisible]);
  return tracker;
}
