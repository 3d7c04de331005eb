import { memo, useCallback, useContext, useEffect, useLayoutEffect, useMemo, useRef, useState } from 'react';
import { type NativeScrollEvent, type NativeSyntheticEvent, StyleSheet, View } from 'react-native';
import { useShallow } from 'zustand/react/shallow';
import { FEED_FOCUS_DEBUG_FLAG } from '#app/flags';
import {
  clock,
  type TimerHandle,
  useLatestRef,
  useMaybeFlagBoolean,
  useScreenReaderEnabled,
} from '#app/platform';
import { CardLayoutContext } from '../card-kit';
import { getContainer } from '../containers';
import { DualFormatArmContext, useFeedServices, useFeedVisible } from '../context';
import { EndOfContentRow, useEndOfContentRow } from '../end-of-content';
import {
  createRowAccessibilityFocus,
  createTapPinnedFocus,
  type FeedScrollButtons,
  FeedScrollButtonsContext,
  useActiveCardStoreApi,
  usePlayerMountSpeedGate,
  useStartTapToPlay,
  useTapPinnedFocus,
} from '../focus';
import {
  createFreeScroll,
  createKeyExtractor,
  type FeedListBundle,
  FeedListFooter,
  type FeedListItem,
  type FeedListRef,
  FeedRow,
  FREE_SCROLL_DRAW_AHEAD,
  isEndOfContentRow,
  rowIdAtIndex,
} from '../list';
import { FEED_TAB_INDEX } from '../model';
import { useFirstCardPreload, useNextCardPreload } from '../preload';
import { feedKey, selectSessionView, useFeedSelector, useFeedStoreApi } from '../store';
import { FeedTabList } from './feed-tab-list';
import { usePageLayout } from './use-page-layout';
import { useScrollToTop } from './use-scroll-to-top';
import { useTabStatus } from './use-tab-status';

const TAB = FEED_TAB_INDEX.live;
/** Delays the retry of a failed page, so that not every scroll event triggers one. */
const RETRY_MS = 3000;
/** A card must have been active for so long before the one after it is loaded. */
const PRELOAD_DELAY_MS = 250;

/**
 * Preloads the card after the active one. A separate component, so that a new active card re-renders nothing
 * else.
 */
function CardPreloads({ rows }: { rows: readonly FeedListItem[] }) {
  const conditions = { freeScrollActive: true, feedVisible: useFeedVisible() };
  const activeCard = useActiveCardStoreApi();
  const [next, setNext] = useState(1);
  useEffect(() => {
    let timer: TimerHandle | null = null;
    const stop = () => {
      if (timer !== null) clock().clearTimeout(timer);
    };
    // Debounced: while scrolling, every card would briefly be the next one.
    const unsubscribe = activeCard.subscribe(({ activeTab, activeIndex, mountEligible }) => {
      if (activeTab !== TAB) return;
      stop();
      if (mountEligible) timer = clock().setTimeout(() => setNext(activeIndex + 1), PRELOAD_DELAY_MS);
    });
    return () => {
      stop();
      unsubscribe();
    };
  }, [activeCard]);
  const nodeAt = (index: number) => {
    const row = rows[index];
    return row && !isEndOfContentRow(row) ? row.node : null;
  };
  useFirstCardPreload(nodeAt(0), conditions);
  useNextCardPreload(nodeAt(next), conditions);
  return null;
}

function NextPageFooter({
  sessionKey,
  onRetry,
  onSettled,
}: {
  sessionKey: string;
  onRetry(): void;
  onSettled(hasFailed: boolean): void;
}) {
  const status = useFeedSelector(({ sessions }) => sessions[sessionKey]?.paginationStatus);
  const hasFailed = status === 'error';
  useEffect(() => {
    if (status !== 'loading') onSettled(hasFailed);
  }, [status, hasFailed, onSettled]);
  return (
    <FeedListFooter freeScroll isLoading={status === 'loading'} hasFailed={hasFailed} onRetry={onRetry} />
  );
}

/** The live channels in one list that scrolls freely. */
export const LiveTab = memo(function LiveTab({ isActive }: { isActive: boolean }) {
  const store = useFeedStoreApi();
  const activeCard = useActiveCardStoreApi();
  const { tracking } = useFeedServices();
  const arm = useContext(DualFormatArmContext);
  const key = useFeedSelector(({ activeKeyByTab }) => activeKeyByTab.live ?? feedKey('live'));
  // Paging state belongs to the footer, so that the list doesn't re-render for it.
  const view = useFeedSelector(
    useShallow((state) => {
      const { isLoadingMore: _, hasPagingError: __, ...view } = selectSessionView(state, key);
      return view;
    }),
  );
  const { filteredEdges: edges, isRefreshing, isEndOfContent } = view;

  const { width, height, layout, onLayout } = usePageLayout();

  const refetch = useCallback(() => void store.getState().refresh(key), [store, key]);
  const { listData, onReload, onBrowse } = useEndOfContentRow({
    edges,
    isEndOfContent,
    isRefreshing,
    freeScrollActive: true,
    cardItemHeight: height,
    trackItemClick: tracking.trackItemClick,
    refetch,
  });

  const rowHeightOf = useCallback(
    (row: FeedListItem): number | undefined => {
      if (isEndOfContentRow(row) || !row.node) return undefined;
      return getContainer(row.node.__typename)?.rowHeight?.(row as never, layout, arm);
    },
    [layout, arm],
  );

  const listRef = useRef<FeedListRef>(null);
  useScrollToTop(TAB, listRef);
  const rowsRef = useLatestRef(listData);
  const activeIndexRef = useMemo(
    () => ({
      get current() {
        return activeCard.getState().activeIndex;
      },
    }),
    [activeCard],
  );
  const [pin] = useState(createTapPinnedFocus);
  const { playTappedCard, holdFocus } = useTapPinnedFocus({
    pin,
    enabled: true,
    rowIdAtIndex,
    rowsRef,
    activeIndexRef,
    focusRow: (index) => activeCard.getState().setActiveIndex(index),
  });
  const onTapToPlay = useStartTapToPlay(tracking.trackItemClick, playTappedCard);

  const gate = usePlayerMountSpeedGate(activeCard);
  const fetchMore = useCallback(() => void store.getState().fetchMore(key), [store, key]);
  const failedAt = useRef(Number.NEGATIVE_INFINITY);
  const latest = useLatestRef({ edges, layout, arm, rowHeightOf, fetchMore, isActive });
  const [scroll] = useState(() =>
    createFreeScroll({
      activeCard,
      gate,
      holdFocus,
      rowHeightAt(index) {
        const { edges, rowHeightOf, layout } = latest.current;
        const edge = edges[index];
        return (edge && rowHeightOf(edge)) ?? layout.viewportHeight;
      },
      videoHeightAt(index) {
        const { edges, layout, arm } = latest.current;
        const node = edges[index]?.node;
        const container = getContainer(node?.__typename);
        if (!node || !container) return 0;
        const { mediaWidth: cardWidth, viewportHeight } = layout;
        return container.focusBox({ node, cardWidth, viewportHeight, dualFormatArm: arm });
      },
      onVisibleRows(first, last) {
        if (!latest.current.isActive) return;
        const rows = Array.from({ length: last - first + 1 }, (_, index) => first + index);
        tracking.onVisibleIndexesChanged(rows);
      },
      onNearEnd() {
        const { isActive, fetchMore } = latest.current;
        if (isActive && !(clock().now() - failedAt.current < RETRY_MS)) fetchMore();
      },
    }),
  );
  useEffect(() => scroll.connect(), [scroll]);
  const onPageSettled = useCallback(
    (hasFailed: boolean) => {
      failedAt.current = hasFailed ? clock().now() : Number.NEGATIVE_INFINITY;
      // The page may have brought no row to see.
      if (!hasFailed) scroll.checkEnd();
    },
    [scroll],
  );

  // biome-ignore lint/correctness/useExhaustiveDependencies: the heights of the rows depend on all of these
  useLayoutEffect(() => {
    scroll.measure(edges.length, height);
  }, [scroll, edges, layout, arm, isActive]);

  // Rotating changes the card heights: keep the active card in view.
  const lastWidth = useRef(0);
  useLayoutEffect(() => {
    const isTurned = lastWidth.current > 0 && lastWidth.current !== width;
    lastWidth.current = width;
    if (!isTurned) return;
    const { activeIndex, activeTab } = activeCard.getState();
    if (activeTab !== TAB || activeIndex === 0) return;
    void listRef.current?.scrollToOffset({ offset: scroll.offsetOf(activeIndex), animated: false });
  }, [width, activeCard, scroll]);

  const isDebugged = useMaybeFlagBoolean(FEED_FOCUS_DEBUG_FLAG, false);
  const renderItem = useCallback(
    ({ item, index }: { item: FeedListItem; index: number }) =>
      isEndOfContentRow(item) ? (
        <EndOfContentRow freeScrollActive onReload={onReload} onBrowse={onBrowse} />
      ) : (
        <FeedRow
          feedTab={TAB}
          index={index}
          item={item}
          itemHeight={rowHeightOf(item) ?? layout.viewportHeight}
          freeScroll
          onTapToPlay={onTapToPlay}
          isDebugged={isDebugged}
        />
      ),
    [rowHeightOf, layout, onTapToPlay, onReload, onBrowse, isDebugged],
  );

  const isScreenReaderOn = useScreenReaderEnabled();
  const [a11yFocus] = useState(createRowAccessibilityFocus);
  const itemCount = edges.length;
  const scrollButtons = useMemo<FeedScrollButtons | null>(
    () =>
      isScreenReaderOn
        ? {
            itemCount,
            topOffset: 0,
            a11yFocus,
            onScrollToIndex(index) {
              pin.clear();
              scroll.jumpTo(index);
              void listRef.current?.scrollToIndex({ index, animated: false });
              a11yFocus.requestFocus(index);
            },
          }
        : null,
    [isScreenReaderOn, itemCount, a11yFocus, pin, scroll],
  );

  const keyExtractor = useMemo(() => createKeyExtractor(listData), [listData]);
  const bundle = useMemo<FeedListBundle | null>(
    () =>
      height > 0
        ? {
            listRef,
            data: listData,
            keyExtractor,
            renderItem,
            rowHeightOf,
            layout,
            listFooter: isEndOfContent ? null : (
              <NextPageFooter sessionKey={key} onRetry={fetchMore} onSettled={onPageSettled} />
            ),
            onScroll: ({ nativeEvent, timeStamp }: NativeSyntheticEvent<NativeScrollEvent>) =>
              scroll.onScroll(nativeEvent.contentOffset.y, timeStamp),
            onScrollBeginDrag: scroll.onScrollBeginDrag,
            onScrollEndDrag: scroll.onScrollEndDrag,
            drawAhead: FREE_SCROLL_DRAW_AHEAD,
            isPaged: false,
            isRefreshing,
          }
        : null,
    [
      height,
      isRefreshing,
      listData,
      keyExtractor,
      renderItem,
      rowHeightOf,
      layout,
      isEndOfContent,
      key,
      fetchMore,
      onPageSettled,
      scroll,
    ],
  );

  const status = useTabStatus({ view, isClipsTab: false, height, refetch, onReload, onBrowse });

  return (
    <CardLayoutContext.Provider value={layout}>
      <View style={styles.page} onLayout={onLayout} testID="feed-live">
        <FeedScrollButtonsContext.Provider value={scrollButtons}>
          <FeedTabList active={isActive} status={status} bundle={bundle} />
        </FeedScrollButtonsContext.Provider>
        <CardPreloads rows={listData} />
      </View>
    </CardLayoutContext.Provider>
  );
});

const styles = StyleSheet.create({ page: { flex: 1 } });
