import { useStore } from 'zustand';
import { useShallow } from 'zustand/react/shallow';
import type { usePageTracking } from '#app/telemetry';
import { useActiveCardStoreApi } from '../focus';
import { FEED_TAB_INDEX, getFilteredFeedLocation } from '../model';
import { sessionOfTab, useFeedSelector, useFeedStoreApi } from '../store';
import {
  type FeedInteractionReporter,
  useFeedColdLoadMarks,
  useFeedLatencyBoundary,
  useFeedSwitchLocation,
} from '../tracking';

/** Measures the load of the shown feed, and reports switches between feeds. Returns the host-entry marker. */
export function usePageMeasurements(
  { latencyRoot, markInteractive, mark }: ReturnType<typeof usePageTracking>,
  {
    activeTab,
    location,
    reporter,
    hasFollowingSettled,
  }: { activeTab: number; location: string; reporter: FeedInteractionReporter; hasFollowingSettled: boolean },
): (tab: number) => void {
  const store = useFeedStoreApi();
  const shown = useFeedSelector(
    useShallow(() => {
      const session = sessionOfTab(store, activeTab);
      return {
        key: session?.key ?? null,
        feedLocation: session
          ? getFilteredFeedLocation(session.feedLocation, session.subfeedFilter)
          : 'UNKNOWN',
        sessionId: session?.backendSessionID,
        generation: session?.generation ?? 0,
        isReady: session?.initialStatus === 'ready',
        hasContent: !!session?.filteredEdges.length,
      };
    }),
  );
  const activeCard = useActiveCardStoreApi();
  // Once the load is measured, scrolling needn't re-render the screen.
  const scrolledPastFirstCard = useStore(
    activeCard,
    ({ activeIndex }) => activeIndex > 0 && latencyRoot.getCompletedTimestamp() === undefined,
  );

  useFeedColdLoadMarks(mark, { loading: !shown.isReady, edgeCount: Number(shown.hasContent) });
  useFeedSwitchLocation({
    feedLocation: shown.feedLocation,
    feedSessionID: shown.sessionId,
    isFollowingTab: activeTab === FEED_TAB_INDEX.following,
    reporter,
  });
  return useFeedLatencyBoundary({
    latencyRoot,
    activeTab,
    // The session's key identifies the chosen chip. The app never chooses one itself, so there is none to wait for.
    activeSubfeedId: shown.key,
    initialSubfeedReady: true,
    feedGeneration: shown.generation,
    location,
    pageReady: activeTab === FEED_TAB_INDEX.following ? hasFollowingSettled : shown.isReady,
    scrolledPastFirstCard,
    markInteractive,
  });
}
