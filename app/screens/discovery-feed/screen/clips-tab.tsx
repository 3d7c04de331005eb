/*
 * Shows the Clips tab as a vertical pager in which each row is exactly as high as the page. The
 * session hook supplies the clips, the layout hook the height, and both go into a list bundle that
 * `FeedTabList` renders. A paged-scroll object, made once, receives the list's scroll and drag
 * events along with touches on the page, and it asks for more clips near the end. No bundle exists
 * until the height is known. An open stories shelf stops scrolling and automatic advance.
 */
import { memo, useCallback, useEffect, useMemo, useRef, useState } from 'react';
import { type NativeScrollEvent, type NativeSyntheticEvent, StyleSheet, View } from 'react-native';
import { useStore } from 'zustand';
import { useLatestRef } from '#app/platform';
import { CardLayoutContext } from '../card-kit';
import { ClipPagerFrame, useIsClipHeld } from '../clips/pager';
import { useFeedServices } from '../context';
import { EndOfContentRow, useEndOfContentRow } from '../end-of-content';
import { FeedScrollButtonsContext, useActiveCardStoreApi } from '../focus';
import {
  createKeyExtractor,
  createPagedScroll,
  type FeedListBundle,
  type FeedListItem,
  type FeedListRef,
  FeedRow,
  isEndOfContentRow,
  PAGED_DRAW_AHEAD,
  touchMoveProps,
} from '../list';
import { FEED_TAB_INDEX } from '../model';
import { useFeedChrome } from './chrome-context';
import { ClipsRevealPoster } from './clips-reveal-poster';
import { FeedTabList } from './feed-tab-list';
import { AfterEachPage, NextPageFooter } from './next-page';
import { useKeepPlace } from './use-keep-place';
import { useListChrome } from './use-list-chrome';
import { usePageLayout } from './use-page-layout';
import { useScrollButtons } from './use-scroll-buttons';
import { useScrollToTop } from './use-scroll-to-top';
import { useTabSession } from './use-tab-session';
import { useTabStatus } from './use-tab-status';

const TAB = FEED_TAB_INDEX.clips;

/** Clips one at a time, each as high as the list. */
export const ClipsTab = memo(function ClipsTab({ isActive }: { isActive: boolean }) {
  const activeCard = useActiveCardStoreApi();
  const { tracking } = useFeedServices();
  const { shelfGesture, shelfProgress, store: shelf } = useFeedChrome().shelf;
  const { key, view, refetch, fetchMore, onNearEnd } = useTabSession('clips');
  const { filteredEdges: edges, generation, isRefreshing, isEndOfContent } = view;

  const listRef = useRef<FeedListRef>(null);
  const { target, band, chromeBottom } = useListChrome({ tab: 'clips', isActive, listRef });
  const { height, layout, onLayout } = usePageLayout(chromeBottom);

  const { listData, onBrowse, eocRowStyle } = useEndOfContentRow({
    edges,
    isEndOfContent,
    isRefreshing,
    freeScrollActive: false,
    cardItemHeight: height,
    trackItemClick: tracking.trackItemClick,
    refetch,
  });

  useScrollToTop(TAB, listRef);
  // The scroll object below outlives many renders, so it reaches the newest `onNearEnd` through
  // this ref and not the one from the first render.
  const latestOnNearEnd = useLatestRef(onNearEnd);
  // Made once in state, because it must keep its identity while the list moves. What it closes
  // over is therefore from the first render: anything that changes later has to come through a
  // ref, or through `measure`.
  const [scroll] = useState(() =>
    createPagedScroll({
      ...target,
      activeCard,
      snapTo: (offset) => void listRef.current?.scrollToOffset({ offset, animated: true }),
      onNearEnd: () => latestOnNearEnd.current(),
    }),
  );
  // The effect does nothing but return `stop` as its cleanup, which runs when the tab unmounts.
  useEffect(() => scroll.stop, [scroll]);
  const rowCount = listData.length;
  // Gives the scroll object the current row count and height, neither of which it got when it was
  // made. The function changes whenever one of them does.
  const measure = useCallback(() => scroll.measure(rowCount, height), [scroll, rowCount, height]);
  useKeepPlace({ tab: TAB, isActive, sessionKey: key, generation, rows: listData, measure });

  const scrollButtons = useScrollButtons(edges.length, chromeBottom, scroll.jumpTo);
  // A pinned shelf locks the list, except while there are scroll buttons. The store hook comes
  // first in the expression so that it runs in every render.
  const scrollEnabled = !useStore(shelf, ({ isPinned }) => isPinned) || scrollButtons !== null;
  const isHeld = useIsClipHeld();

  const shelfHeight = useStore(shelf, (state) => state.shelfHeight);
  // Counts against the clips, not the list's rows, so it never moves on to an end-of-content row.
  // With 5 clips of height 700, index 3 scrolls to 4 * 700 = 2800 and index 4 stays put. The shelf
  // is read at the moment of the call, so opening it doesn't create a new callback.
  const advanceFrom = useCallback(
    (index: number) => {
      // An open stories shelf holds the list.
      if (index + 1 < edges.length && !shelf.getState().isPinned)
        void listRef.current?.scrollToOffset({ offset: (index + 1) * height, animated: true });
    },
    [edges.length, height, shelf],
  );

  // The list can hold one kind of row that isn't a clip, the end-of-content row. It has a style of
  // its own, while a clip's row is told the page height.
  const renderItem = useCallback(
    ({ item, index }: { item: FeedListItem; index: number }) =>
      isEndOfContentRow(item) ? (
        <View style={eocRowStyle}>
          <EndOfContentRow freeScrollActive={false} onBrowse={onBrowse} />
        </View>
      ) : (
        <FeedRow feedTab={TAB} index={index} item={item} itemHeight={height} freeScroll={false} />
      ),
    [height, eocRowStyle, onBrowse],
  );
  const keyExtractor = useMemo(() => createKeyExtractor(listData), [listData]);
  // Null while the height is 0, since rows without a height can't be placed; the placeholder waits
  // for the same condition. It is memoized so that the list gets a new bundle only when one of the
  // listed values changes. A value newly used inside must be added to that list, or the bundle
  // keeps the old one.
  const bundle = useMemo<FeedListBundle | null>(
    () =>
      height > 0
        ? {
            listRef,
            data: listData,
            keyExtractor,
            renderItem,
            // The same for every row. `advanceFrom` depends on it when it multiplies an index by
            // the height.
            rowHeightOf: () => height,
            layout,
            listFooter: isEndOfContent ? null : (
              <NextPageFooter sessionKey={key} freeScroll={false} onRetry={fetchMore} />
            ),
            // Drags and momentum share one pair of begin and end handlers, so to the scroll object
            // a fling is another move following the drag.
            onScroll: ({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) =>
              scroll.onScroll(nativeEvent.contentOffset.y),
            onScrollBeginDrag: scroll.onMoveBegin,
            onScrollEndDrag: scroll.onMoveEnd,
            onMomentumScrollBegin: scroll.onMoveBegin,
            onMomentumScrollEnd: scroll.onMoveEnd,
            onContentSizeChange: scroll.onContentSizeChange,
            scrollEnabled,
            isHeld,
            shelfGesture,
            drawAhead: PAGED_DRAW_AHEAD,
            isPaged: true,
          }
        : null,
    [
      height,
      isEndOfContent,
      key,
      fetchMore,
      scrollEnabled,
      isHeld,
      shelfGesture,
      listData,
      keyExtractor,
      renderItem,
      layout,
      scroll,
    ],
  );

  // A refresh empties the list, so it shows as loading.
  const status = useTabStatus({
    view: { ...view, loading: view.loading || isRefreshing },
    isClipsTab: true,
    height,
    refetch,
    onBrowse,
  });
  // Touches on the page lead to the same two handlers as the list's own drag events.
  const touches = touchMoveProps(scroll.onMoveBegin, scroll.onMoveEnd);
  return (
    <CardLayoutContext.Provider value={layout}>
      <View {...touches} style={styles.page} onLayout={onLayout} testID="feed-clips">
        <FeedScrollButtonsContext.Provider value={scrollButtons}>
          <ClipPagerFrame
            shelfProgress={shelfProgress}
            expandedVideoTop={shelfHeight}
            advanceFrom={advanceFrom}
          >
            {band}
            <FeedTabList
              active={isActive}
              status={status}
              bundle={bundle}
              placeholder={height > 0 && <ClipsRevealPoster itemHeight={height} />}
            />
          </ClipPagerFrame>
        </FeedScrollButtonsContext.Provider>
        <AfterEachPage sessionKey={key} onPage={scroll.checkEnd} />
      </View>
    </CardLayoutContext.Provider>
  );
});

const styles = StyleSheet.create({ page: { flex: 1 } });
