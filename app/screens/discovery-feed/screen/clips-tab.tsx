import { memo, useCallback, useEffect, useMemo, useRef, useState } from 'react';
import { type NativeScrollEvent, type NativeSyntheticEvent, StyleSheet, View } from 'react-native';
import { useShallow } from 'zustand/react/shallow';
import { clock, type TimerHandle, useLatestRef } from '#app/platform';
import { CardLayoutContext } from '../card-kit';
import { useFeedServices } from '../context';
import { EndOfContentRow, useEndOfContentRow } from '../end-of-content';
import { useActiveCardStoreApi } from '../focus';
import {
  createKeyExtractor,
  type FeedListBundle,
  type FeedListItem,
  type FeedListRef,
  FeedRow,
  isEndOfContentRow,
  PAGED_DRAW_AHEAD,
  PAGED_SNAP_IDLE_MS,
  pagedSnapTargetOffset,
} from '../list';
import { FEED_TAB_INDEX } from '../model';
import { feedKey, selectSessionView, useFeedSelector, useFeedStoreApi } from '../store';
import { ClipsRevealPoster } from './clips-reveal-poster';
import { FeedTabList } from './feed-tab-list';
import { usePageLayout } from './use-page-layout';
import { useScrollToTop } from './use-scroll-to-top';
import { useTabStatus } from './use-tab-status';

const TAB = FEED_TAB_INDEX.clips;
/** Clips left below the active one when the next page is asked for. */
const LOAD_AHEAD = 4;

/** Clips one at a time, each as high as the list. */
export const ClipsTab = memo(function ClipsTab({ isActive }: { isActive: boolean }) {
  const store = useFeedStoreApi();
  const activeCard = useActiveCardStoreApi();
  const { tracking } = useFeedServices();
  const key = useFeedSelector(({ activeKeyByTab }) => activeKeyByTab.clips ?? feedKey('clips'));
  const view = useFeedSelector(useShallow((state) => selectSessionView(state, key)));
  const { filteredEdges: edges, isRefreshing, isEndOfContent } = view;
  const { height, layout, onLayout } = usePageLayout();

  const refetch = useCallback(() => void store.getState().refresh(key), [store, key]);
  const { listData, onBrowse, eocRowStyle } = useEndOfContentRow({
    edges,
    isEndOfContent,
    isRefreshing,
    freeScrollActive: false,
    cardItemHeight: height,
    trackItemClick: tracking.trackItemClick,
    refetch,
  });

  const listRef = useRef<FeedListRef>(null);
  useScrollToTop(TAB, listRef);
  const latest = useLatestRef({ height, isActive, count: listData.length, key });
  const [scroll] = useState(() => {
    let offset = 0;
    let timer: TimerHandle | null = null;
    const stop = () => {
      if (timer !== null) clock().clearTimeout(timer);
    };
    return {
      stop,
      onScroll({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) {
        const { height, isActive, count, key } = latest.current;
        offset = nativeEvent.contentOffset.y;
        if (height <= 0 || !isActive) return;
        const index = Math.min(Math.max(Math.round(offset / height), 0), count - 1);
        if (index !== activeCard.getState().activeIndex) activeCard.getState().setActiveIndex(index);
        if (index >= count - LOAD_AHEAD) void store.getState().fetchMore(key);
        stop();
        timer = clock().setTimeout(() => {
          const target = pagedSnapTargetOffset(offset, latest.current.height);
          if (target !== null) void listRef.current?.scrollToOffset({ offset: target, animated: true });
        }, PAGED_SNAP_IDLE_MS);
      },
    };
  });
  useEffect(() => scroll.stop, [scroll]);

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
  const bundle = useMemo<FeedListBundle | null>(
    () =>
      height > 0
        ? {
            listRef,
            data: listData,
            keyExtractor,
            renderItem,
            rowHeightOf: () => height,
            layout,
            onScroll: scroll.onScroll,
            drawAhead: PAGED_DRAW_AHEAD,
            isPaged: true,
            isRefreshing,
          }
        : null,
    [height, isRefreshing, listData, keyExtractor, renderItem, layout, scroll],
  );

  const status = useTabStatus({ view, isClipsTab: true, height, refetch, onBrowse });
  return (
    <CardLayoutContext.Provider value={layout}>
      <View style={styles.page} onLayout={onLayout} testID="feed-clips">
        <FeedTabList
          active={isActive}
          status={status}
          bundle={bundle}
          placeholder={height > 0 && <ClipsRevealPoster itemHeight={height} />}
        />
      </View>
    </CardLayoutContext.Provider>
  );
});

const styles = StyleSheet.create({ page: { flex: 1 } });
