/*
 * Corrects a running load measurement when the viewer or the host changes feeds before it has
 * finished. A host entry is noted through the returned callback, which also forces a render; the
 * layout effect then hands the current tab, subfeed and generation to a small state machine and
 * applies its decision to the root tracker. The report of interactivity sits in a passive effect,
 * so it follows any reset or retarget of the same commit.
 */
import { useCallback, useEffect, useLayoutEffect, useState } from 'react';
import { useLatestRef } from '#app/platform';
import { type RootLatencyTracker, useAbandonLatencyTransition } from '#app/telemetry';

/** Marks the screen's mount and its first content. */
export function useFeedColdLoadMarks(
  mark: (name: string) => void,
  { loading, edgeCount }: { loading: boolean; edgeCount: number },
): void {
  // An empty feed doesn't count as data. If loading starts again and ends with rows, hasData turns
  // true anew and the mark is made a second time.
  const hasData = !loading && edgeCount > 0;
  useEffect(() => mark('screen_mount'), [mark]);
  useEffect(() => {
    if (hasData) mark('data_ready');
  }, [hasData, mark]);
}

interface LatencyNavigationState {
  tab: number;
  subfeedId: string | null;
  initialSubfeedReady: boolean;
  generation: number;
}

type SettleDecision = { kind: 'none' } | { kind: 'reset' | 'retarget'; returning: boolean };

/**
 * Decides what a switch does to a running measurement. The viewer's own switch restarts it; one that the host
 * asked for continues it towards the new location.
 */
export function createFeedLatencyNavigation(initial: LatencyNavigationState) {
  let last = initial;
  // Kept across settles until the tab changes, so the entry may come several settles before its
  // switch. Any tab change clears it, even one to a different tab.
  let pendingHostTab: number | null = null;
  let hasEntryOnCurrentTab = false;
  const seenTabs = new Set([initial.tab]);
  return {
    markHostEntry(tab: number): void {
      if (tab === last.tab) hasEntryOnCurrentTab = true;
      else pendingHostTab = tab;
    },
    settle(next: LatencyNavigationState): SettleDecision {
      // The flag lasts for one settle. If it stayed set, a later subfeed switch by the viewer
      // would be retargeted instead of reset.
      const [previous, isHostEntry] = [last, hasEntryOnCurrentTab];
      last = next;
      hasEntryOnCurrentTab = false;
      if (next.tab !== previous.tab) {
        const kind = pendingHostTab === next.tab ? 'retarget' : 'reset';
        const returning = seenTabs.has(next.tab);
        pendingHostTab = null;
        seenTabs.add(next.tab);
        return { kind, returning };
      }
      if (isHostEntry && next.generation !== previous.generation)
        return { kind: 'retarget', returning: false };
      // Going to or from null is no switch. Nor is a new id that arrives together with
      // initialSubfeedReady turning true, which only settles the first subfeed.
      const isSubfeedSwitch =
        next.subfeedId !== previous.subfeedId &&
        next.subfeedId !== null &&
        previous.subfeedId !== null &&
        !(next.initialSubfeedReady && !previous.initialSubfeedReady);
      return isSubfeedSwitch
        ? { kind: isHostEntry ? 'retarget' : 'reset', returning: false }
        : { kind: 'none' };
    },
  };
}

interface LatencyBoundary {
  latencyRoot: RootLatencyTracker;
  activeTab: number;
  activeSubfeedId: string | null;
  initialSubfeedReady: boolean;
  feedGeneration: number;
  location: string;
  pageReady: boolean;
  scrolledPastFirstCard: boolean;
  markInteractive(): void;
}

/** Keeps the page's measurement in step with switches made during its load. Returns the host-entry marker. */
export function useFeedLatencyBoundary(boundary: LatencyBoundary): (tab: number) => void {
  const { latencyRoot: root, location, pageReady, initialSubfeedReady, markInteractive } = boundary;
  const { activeTab: tab, activeSubfeedId: subfeedId, feedGeneration: generation } = boundary;
  useAbandonLatencyTransition(boundary.scrolledPastFirstCard, {
    root,
    reason: 'scrolled away from first feed item before interactive',
  });
  const [navigation] = useState(() =>
    createFeedLatencyNavigation({ tab, subfeedId, initialSubfeedReady, generation }),
  );
  // Only the change matters: it reruns the layout effect, which uses up the marker.
  const [hostEntries, setHostEntries] = useState(0);
  const isReady = useLatestRef(pageReady);

  // biome-ignore lint/correctness/useExhaustiveDependencies: a host entry must be settled even if nothing else changes
  useLayoutEffect(() => {
    // Settling comes before the completion check, so that the last state and the seen tabs stay
    // current after the measurement has finished.
    const decision = navigation.settle({ tab, subfeedId, initialSubfeedReady, generation });
    if (decision.kind === 'none' || root.getCompletedTimestamp() !== undefined) return;
    if (decision.kind === 'retarget') {
      root.retarget(location, 'feed host entry');
    } else {
      root.setLocation(location);
      root.reset('feed navigation interrupted load', { destinationReady: isReady.current });
    }
    if (decision.returning) root.abandonTransition('returned to a page left mid-load');
  }, [navigation, root, tab, subfeedId, initialSubfeedReady, generation, location, isReady, hostEntries]);

  // After every render: a reset or retarget makes the root forget an earlier report.
  useEffect(() => {
    if (pageReady) markInteractive();
  });

  return useCallback(
    (entryTab) => {
      navigation.markHostEntry(entryTab);
      setHostEntries((count) => count + 1);
    },
    [navigation],
  );
}
