import { LegendList, type LegendListRef } from '@legendapp/list/react-native';
import { memo, type ReactElement, type Ref, useMemo } from 'react';
import { type NativeScrollEvent, type NativeSyntheticEvent, Platform, StyleSheet } from 'react-native';
import { VerticalDragArea, type VerticalDragHandlers } from '#app/components';
import type { CardLayout } from '../card-kit';
import { ESTIMATED_ROW_HEIGHT } from './constants';
import { useIsFeedDebugged } from './feed-row-debug';
import { type FeedRows, useSpareRows } from './use-spare-rows';

export type FeedListRef = LegendListRef;

/** The props of one tab's list. Compared by identity, so the screen keeps the object while nothing changes. */
export interface FeedListBundle extends FeedRows {
  listRef: Ref<FeedListRef>;
  layout: CardLayout;
  listHeader?: ReactElement | null;
  listFooter?: ReactElement | null;
  onScroll(event: NativeSyntheticEvent<NativeScrollEvent>): void;
  onScrollBeginDrag(): void;
  onScrollEndDrag(): void;
  onMomentumScrollBegin(): void;
  onMomentumScrollEnd(): void;
  onContentSizeChange(): void;
  scrollEnabled?: boolean;
  /** Whether a finger holds the card, so that its moves neither scroll nor drag. */
  isHeld?: boolean;
  /** The stories shelf's drag, which runs together with the list's own scrolling. */
  shelfGesture: VerticalDragHandlers;
  /** How much is rendered above and below the viewport, in viewport heights. */
  drawAhead: number;
  /** Whether the list shows one card at a time. */
  isPaged: boolean;
}

export const FeedListView = memo(function FeedListView({
  listRef,
  data,
  keyExtractor,
  renderItem,
  rowHeightOf,
  layout,
  listHeader,
  listFooter,
  drawAhead,
  isPaged,
  shelfGesture,
  scrollEnabled = true,
  isHeld = false,
  onRowMeasured,
  onContentSizeChange,
  ...scrolling
}: FeedListBundle) {
  const rows = useSpareRows({ data, keyExtractor, renderItem, rowHeightOf, onRowMeasured });
  const paging = useMemo(() => {
    if (!isPaged) return null;
    // On the web the list pages by snap points.
    return Platform.OS === 'web' ? { snapToIndices: [...data.keys()] } : { pagingEnabled: true };
  }, [isPaged, data]);
  // A drag past the top belongs to the stories shelf. A browser's list would pass these props on to the DOM.
  const native =
    Platform.OS !== 'web' &&
    ({
      scrollEnabled: scrollEnabled && !isHeld,
      bounces: false,
      overScrollMode: 'never',
      onContentSizeChange,
    } as const);
  // Part of `extraData`, because a new `renderItem` alone re-renders no mounted row.
  const isDebugged = useIsFeedDebugged();
  const extraData = useMemo(() => ({ layout, isDebugged }), [layout, isDebugged]);
  return (
    <VerticalDragArea handlers={shelfGesture} isLocked={isHeld} onCancel={scrolling.onScrollEndDrag}>
      <LegendList
        {...scrolling}
        {...paging}
        {...native}
        ref={listRef}
        style={styles.list}
        {...rows}
        extraData={extraData}
        estimatedItemSize={isPaged ? layout.viewportHeight : ESTIMATED_ROW_HEIGHT}
        drawDistance={drawAhead * layout.viewportHeight}
        ListHeaderComponent={listHeader}
        ListFooterComponent={listFooter}
        showsVerticalScrollIndicator={false}
        scrollEventThrottle={16}
        maintainVisibleContentPosition={false}
        // Cards have their own state, so don't recycle them.
        recycleItems={false}
      />
    </VerticalDragArea>
  );
});

const styles = StyleSheet.create({
  // The screen keeps the viewer's place itself. A browser that does so, too, scrolls to the next card after a rotation.
  list: { flex: 1, ...(Platform.OS === 'web' && { overflowAnchor: 'none' }) },
});
