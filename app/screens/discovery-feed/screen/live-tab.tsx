/*
 * Renders the Live tab as one freely scrolling list. Session edges become rows, rows get measured
 * heights, and both feed a scroll controller that works with the active-card store. The controller
 * is created once and outlives renders, so it reads current edges through a ref. Taps can pin the
 * focus to a card, and jumps by the scroll buttons release that pin. The finished list is handed
 * to FeedTabList as a memoised bundle, which keeps its last state while another tab is shown.
 */
import { memo, useCallback, useEffect, useLayoutEffect, useMemo, useRef, useState } from 'react';
import { type NativeScrollEvent, type NativeSyntheticEvent, StyleSheet, View } from 'react-native';
import { useLatestRef } from '#app/platform';
import { CardLayoutContext } from '../card-kit';
import { useFeedServices } from '../context';
import { EndOfContentRow, useEndOfContentRow } from '../end-of-content';
import {
  createRowsInView,
  createTapPinnedFocus,
  FeedScrollButtonsContext,
  RowsInViewContext,
  useActiveCardStoreApi,
  usePlayerMountSpeedGate,
  useStartTapToPlay,
  useTapPinnedFocus,
} from '../focus';
import {
  type Anchor,
  createFreeScroll,
  createKeyExtractor,
  ESTIMATED_ROW_HEIGHT,
  type FeedListBundle,
  type FeedListItem,
  type FeedListRef,
  FeedRow,
  FREE_SCROLL_DRAW_AHEAD,
  isEndOfContentRow,
  rowIdAtIndex,
  useIsFeedDebugged,
} from '../list';
import { FEED_TAB_INDEX } from '../model';
import { CardPreloads } from './card-preloads';
import { useFeedChrome } from './chrome-context';
import { FeedTabList } from './feed-tab-list';
import { AfterEachPage, NextPageFooter } from './next-page';
import { PulledList } from './pulled-list';
import { useKeepPlace } from './use-keep-place';
import { useListChrome } from './use-list-chrome';
import { useFollowedChannels, useListHeader, useWithRecapsShelf } from './use-live-header';
import { usePageLayout } from './use-page-layout';
import { useRowHeights } from './use-row-heights';
import { useScrollButtons } from './use-scroll-buttons';
import { useScrollToTop } from './use-scroll-to-top';
import { useTabSession } from './use-tab-session';
import { useTabStatus } from './use-tab-status';

const TAB = FEED_TAB_INDEX.live;

/** The live channels in one list that scrolls freely. */
export const LiveTab = memo(function LiveTab({ isActive }: { isActive: boolean }) {
  const activeCard = useActiveCardStoreApi();
  const { tracking, waits } = useFeedServices();
  const { shelfGesture } = useFeedChrome().shelf;
  const { key, view, refetch, fetchMore, onNearEnd } = useTabSession('live');
  const { filteredEdges: edges, generation, isRefreshing, isEndOfContent } = view;

  const listRef = useRef<FeedListRef>(null);
  const followed = useFollowedChannels(generation);
  const { target, band, chromeBottom } = useListChrome({
    tab: 'live',
    isActive,
    listRef,
    replacement: followed.inBand,
  });
  const shelves = useWithRecapsShelf(generation, followed.inHeader);
  const { listHeader, headerHeight } = useListHeader(chromeBottom, shelves);
  const { width, height, layout, onLayout } = usePageLayout(chromeBottom);

  // The rows can hold an end-of-content row besides the edges, so an index into listData may lie
  // past the last edge.
  const { listData, onReload, onBrowse } = useEndOfContentRow({
    edges,
    isEndOfContent,
    isRefreshing,
    freeScrollActive: true,
    cardItemHeight: height,
    trackItemClick: tracking.trackItemClick,
    refetch,
  });

  const { rowHeightOf, onRowMeasured, heights } = useRowHeights(listData, layout);

  useScrollToTop(TAB, listRef);
  const rowsRef = useLatestRef(listData);
  // Shaped like a ref, but its getter asks the store at each access, so it can't lag behind a card
  // change that hasn't rendered yet.
  const activeIndexRef = useMemo(
    () => ({
      get current() {
        return activeCard.getState().activeIndex;
      },
    }),
    [activeCard],
  );
  // The function is passed and not called, so React creates one pin at mount and keeps it.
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
  // Edges and onNearEnd change with the session, while the controller below keeps its first
  // closures.
  const latest = useLatestRef({ edges, onNearEnd });
  const [rowsInView] = useState(createRowsInView);
  // Created once for the life of the tab, so it captures target, tracking and waits as they were
  // at mount. Anything that changes later has to be read through latest, or the controller would
  // go on using old values.
  const [scroll] = useState(() => {
    // Turns a range with both ends included into edge indexes and cuts it at the last edge. With
    // 10 edges, 8 to 10 gives 8 and 9, so the end-of-content row isn't reported as a card.
    const indexesOf = (first: number, last: number) =>
      [...latest.current.edges.keys()].slice(first, last + 1);
    return createFreeScroll({
      ...target,
      activeCard,
      gate,
      rowsInView,
      holdFocus,
      // Reports ids, which still name the same cards if a refresh moves them to other indexes. The
      // tab stays mounted behind the others, hence the check that it is active.
      onViewableRows(first, last) {
        if (target.isActive())
          waits.onVisibleRows(latest.current.edges.slice(first, last + 1).map(({ id }) => id));
      },
      onVisibleRows(first, last) {
        if (target.isActive()) tracking.onVisibleIndexesChanged(indexesOf(first, last));
      },
      onNearEnd: () => latest.current.onNearEnd(),
    });
  });
  // What connect returns serves as the cleanup, so the connection ends with the tab.
  useEffect(() => scroll.connect(), [scroll]);

  // Gets a new identity whenever the heights, the viewport or the header change, so useKeepPlace
  // can tell that rows may have moved.
  const measure = useCallback(
    (anchor: Anchor) =>
      scroll.measure(heights, { viewportHeight: height, headerHeight, chromeBottom }, anchor),
    [scroll, heights, height, headerHeight, chromeBottom],
  );
  useKeepPlace({ tab: TAB, isActive, sessionKey: key, generation, rows: listData, measure });

  // After a rotation the active card's old place may be off the screen.
  const lastWidth = useRef(0);
  // A layout effect, so the jump comes before the frame is painted. The first width isn't a
  // rotation, as lastWidth is still 0; going from 390 to 844 is one.
  useLayoutEffect(() => {
    // Leaves lastWidth untouched while another tab is shown, so a rotation made there is still
    // noticed on return.
    if (!isActive) return;
    const isRotated = lastWidth.current > 0 && lastWidth.current !== width;
    lastWidth.current = width;
    if (isRotated) scroll.jumpTo(activeCard.getState().activeIndex);
    scroll.onShown();
  }, [width, isActive, activeCard, scroll]);

  const isDebugged = useIsFeedDebugged();
  // A row whose height isn't known yet is given ESTIMATED_ROW_HEIGHT. New row heights change
  // rowHeightOf and with it this callback, which makes the list draw its rows again.
  const renderItem = useCallback(
    ({ item, index }: { item: FeedListItem; index: number }) =>
      isEndOfContentRow(item) ? (
        <EndOfContentRow freeScrollActive onReload={onReload} onBrowse={onBrowse} />
      ) : (
        <FeedRow
          feedTab={TAB}
          index={index}
          item={item}
          itemHeight={rowHeightOf(item) ?? ESTIMATED_ROW_HEIGHT}
          freeScroll
          onTapToPlay={onTapToPlay}
          onCwtSeries={waits.onCwtSeries}
          isDebugged={isDebugged}
        />
      ),
    [rowHeightOf, waits, onTapToPlay, onReload, onBrowse, isDebugged],
  );

  const jumpTo = useCallback(
    (index: number) => {
      // Released before the jump, as a card pinned by an earlier tap could otherwise keep the
      // focus while the list moves elsewhere.
      pin.clear();
      scroll.jumpTo(index);
    },
    [pin, scroll],
  );
  // Counts edges and not rows, so the buttons leave out the end-of-content row.
  const scrollButtons = useScrollButtons(edges.length, chromeBottom, jumpTo);

  const keyExtractor = useMemo(() => createKeyExtractor(listData), [listData]);
  // Null until the page has a height, and FeedTabList then shows its placeholder. Identity matters
  // here: the active FeedTabList stores each new bundle in state, so one built at every render
  // would cost an extra render each time.
  const bundle = useMemo<FeedListBundle | null>(
    () =>
      height > 0
        ? {
            listRef,
            data: listData,
            keyExtractor,
            renderItem,
            rowHeightOf,
            onRowMeasured,
            layout,
            listHeader,
            listFooter: isEndOfContent ? null : (
              <NextPageFooter sessionKey={key} freeScroll onRetry={fetchMore} />
            ),
            onScroll: ({ nativeEvent, timeStamp }: NativeSyntheticEvent<NativeScrollEvent>) =>
              scroll.onScroll(nativeEvent.contentOffset.y, timeStamp),
            onScrollBeginDrag: scroll.onScrollBeginDrag,
            onScrollEndDrag: scroll.onScrollEndDrag,
            onMomentumScrollBegin: scroll.onMomentumScrollBegin,
            onMomentumScrollEnd: scroll.onMomentumScrollEnd,
            onContentSizeChange: scroll.onContentSizeChange,
            shelfGesture,
            drawAhead: FREE_SCROLL_DRAW_AHEAD,
            isPaged: false,
          }
        : null,
    [
      height,
      onRowMeasured,
      listHeader,
      shelfGesture,
      listData,
      keyExtractor,
      renderItem,
      rowHeightOf,
      layout,
      isEndOfContent,
      key,
      fetchMore,
      scroll,
    ],
  );

  const status = useTabStatus({ view, isClipsTab: false, height, refetch, onReload, onBrowse });

  // AfterEachPage is given checkEnd because a page too short to scroll brings no scroll event that
  // would lead to the next one.
  return (
    <CardLayoutContext.Provider value={layout}>
      <View style={styles.page} onLayout={onLayout} testID="feed-live">
        {band}
        <FeedScrollButtonsContext.Provider value={scrollButtons}>
          <PulledList isRefreshing={isRefreshing} chromeBottom={chromeBottom}>
            <RowsInViewContext.Provider value={rowsInView}>
              <FeedTabList active={isActive} status={status} bundle={bundle} />
            </RowsInViewContext.Provider>
          </PulledList>
        </FeedScrollButtonsContext.Provider>
        <AfterEachPage sessionKey={key} onPage={scroll.checkEnd} />
        <CardPreloads rows={listData} isActive={isActive} />
      </View>
    </CardLayoutContext.Provider>
  );
});

const styles = StyleSheet.create({ page: { flex: 1 } });
