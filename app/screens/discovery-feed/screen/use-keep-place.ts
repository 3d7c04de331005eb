import { useCallback, useEffect, useLayoutEffect, useRef } from 'react';
import { useLatestRef } from '#app/platform';
import { useFeedServices } from '../context';
import { useActiveCardStoreApi } from '../focus';
import { type Anchor, createKeyExtractor, type FeedListItem, followRows, isEndOfContentRow } from '../list';
import { itemIdOf, useFeedStoreApi } from '../store';

interface KeepPlaceOptions {
  tab: number;
  isActive: boolean;
  sessionKey: string;
  /** Changes with every refresh. */
  generation: number;
  rows: readonly FeedListItem[];
  /** Lays the rows out around the anchor. A new function lays them out again. */
  measure(anchor: Anchor): void;
}

/**
 * Keeps the viewer on the card that they watch when rows go, come or change height, and starts another feed at its
 * top. A hidden tab catches up when it is shown.
 */
export function useKeepPlace({
  tab,
  isActive,
  sessionKey,
  generation,
  rows,
  measure,
}: KeepPlaceOptions): void {
  const store = useFeedStoreApi();
  const activeCard = useActiveCardStoreApi();
  const { tracking } = useFeedServices();
  const shown = useRef({ sessionKey, generation, keys: [] as string[] });

  const latestKey = useLatestRef(sessionKey);
  const remember = useCallback(
    (index: number) => {
      const { sessions, setCurrentIndex } = store.getState();
      if (sessions[latestKey.current]?.currentIndex !== index) setCurrentIndex(latestKey.current, index);
    },
    [store, latestKey],
  );
  useEffect(
    () =>
      activeCard.subscribe(({ activeTab, activeIndex }) => {
        if (activeTab === tab) remember(activeIndex);
      }),
    [activeCard, tab, remember],
  );

  useLayoutEffect(() => {
    if (!isActive) return;
    const before = shown.current;
    const keys = rows.map(createKeyExtractor(rows));
    shown.current = { sessionKey, generation, keys };
    const isSameFeed = before.sessionKey === sessionKey && before.generation === generation;
    const { lastUnhiddenItemId } = store.getState();
    const restoredIndex = lastUnhiddenItemId
      ? rows.findIndex((row) => !isEndOfContentRow(row) && itemIdOf(row.node) === lastUnhiddenItemId)
      : -1;
    const { activeIndex: was, setActiveIndex } = activeCard.getState();
    const { activeIndex, anchor } = followRows(isSameFeed ? before.keys : [], keys, was, restoredIndex);
    if (activeIndex !== was) setActiveIndex(activeIndex);
    remember(activeIndex);
    // Before measuring: the last filter's displays must end before the new rows are reported.
    tracking.onFeedChange();
    // A row that moves up into the active position changes no index, so nothing else reports it.
    if (isSameFeed && before.keys[was] && before.keys[was] !== keys[activeIndex]) {
      tracking.reportItemImpression(activeIndex);
    }
    measure(anchor);
  }, [isActive, sessionKey, generation, rows, measure, store, activeCard, tracking, remember]);
}
