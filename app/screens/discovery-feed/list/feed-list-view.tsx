import { LegendList, type LegendListRef } from '@legendapp/list/react-native';
import { memo, type ReactElement, type Ref, useMemo } from 'react';
import type { NativeScrollEvent, NativeSyntheticEvent } from 'react-native';
import { Platform, StyleSheet, View } from 'react-native';
import { LoadingSpinner } from '#app/components';
import type { CardLayout } from '../card-kit';
import { type FeedRows, useSpareRows } from './use-spare-rows';

export type FeedListRef = LegendListRef;

/**
 * The props of one tab's list. Compared by identity, so the screen keeps the object while nothing changes.
 */
export interface FeedListBundle extends FeedRows {
  listRef: Ref<FeedListRef>;
  layout: CardLayout;
  listHeader?: ReactElement | null;
  listFooter?: ReactElement | null;
  onScroll(event: NativeSyntheticEvent<NativeScrollEvent>): void;
  onScrollBeginDrag?(): void;
  onScrollEndDrag?(): void;
  /** How much is rendered above and below the viewport, in viewport heights. */
  drawAhead: number;
  /** Shows one card at a time. */
  isPaged: boolean;
  isRefreshing: boolean;
}

const ESTIMATED_ROW_HEIGHT = 370;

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
  isRefreshing,
  ...scrolling
}: FeedListBundle) {
  const rows = useSpareRows({ data, keyExtractor, renderItem, rowHeightOf });
  const paging = useMemo(() => {
    if (!isPaged) return null;
    // On the web the list pages by snap points.
    return Platform.OS === 'web' ? { snapToIndices: [...data.keys()] } : { pagingEnabled: true };
  }, [isPaged, data]);
  return (
    <>
      <LegendList
        {...scrolling}
        {...paging}
        ref={listRef}
        style={styles.list}
        {...rows}
        extraData={layout}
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
      {isRefreshing && (
        <View style={styles.refreshing} pointerEvents="none" testID="feed-refreshing">
          <LoadingSpinner delay={0} />
        </View>
      )}
    </>
  );
});

const styles = StyleSheet.create({
  list: { flex: 1 },
  refreshing: { position: 'absolute', top: 12, left: 0, right: 0, alignItems: 'center' },
});
