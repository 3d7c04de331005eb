import { memo, type ReactElement, useCallback, useMemo, useState } from 'react';
import { Animated, type ListViewToken, StyleSheet, useWindowDimensions, View } from 'react-native';
import { PullToRefresh } from '#app/components';
import { useRegroupTabsPanel, useRewindTabsPanel, useTabsPanelScroll } from '#app/components/pager';
import { useLatestRef } from '#app/platform';
import {
  CATEGORY_LIST_INITIAL_NUM_TO_RENDER,
  CATEGORY_LIST_MAX_TO_RENDER_PER_BATCH,
  CATEGORY_LIST_WINDOW_SIZE,
  toRows,
  useLoadWhileEmpty,
} from '../list-helpers';
import type { ClipCard } from './clip-card';
import { CLIPS_GRID_GAP, clipsGridGeometry } from './geometry';
import { PortraitClipTile } from './portrait-clip-tile';
import { type ClipsPagerOptions, type PagedClips, useClipsPager } from './use-clips-pager';

export interface ClipsList extends PagedClips {
  refreshing: boolean;
  onRefresh(): void;
}

interface ClipCellProps {
  clip: ClipCard;
  width: number;
  height: number;
  onOpen(clip: ClipCard): void;
}

const ClipCell = memo(function ClipCell({ onOpen, ...tile }: ClipCellProps) {
  return <PortraitClipTile {...tile} onPress={() => onOpen(tile.clip)} />;
});

interface ClipsGridProps extends ClipsPagerOptions {
  list: ClipsList;
  /** A key for the chosen filters. A new key scrolls the grid back to its top. */
  filterKey: string;
  header?: ReactElement;
  /** What to show while there are no clips. */
  placeholder: ReactElement;
  onClipPress?(): void;
  testID: string;
}

/** A tab panel of clip tiles. A tile opens the host's pager. */
export function ClipsGrid({
  list,
  filterKey,
  header,
  placeholder,
  onClipPress,
  testID,
  ...pagerOptions
}: ClipsGridProps) {
  const scroll = useTabsPanelScroll();
  useRewindTabsPanel(filterKey);
  const windowWidth = useWindowDimensions().width;
  const [measuredWidth, setMeasuredWidth] = useState(0);
  const { columns, tileWidth, tileHeight } = clipsGridGeometry(measuredWidth || windowWidth);
  useRegroupTabsPanel(columns);
  const rows = useMemo(() => toRows(list.clips, columns), [list.clips, columns]);

  const { open, loadMore } = useClipsPager(list, { ...pagerOptions, filterKey });
  useLoadWhileEmpty(rows.length === 0 && list.fetchNextPage !== undefined, loadMore);
  const latestRows = useLatestRef(rows);
  // A list that started empty never calls `onEndReached` if it is scrolled to its end before its next render batch.
  const loadMoreAtLastRow = useCallback(
    ({ viewableItems }: { viewableItems: ListViewToken[] }) => {
      if (viewableItems.at(-1)?.index === latestRows.current.length - 1) loadMore();
    },
    [latestRows, loadMore],
  );
  const latestOnClipPress = useLatestRef(onClipPress);
  const onOpen = useCallback(
    (clip: ClipCard) => {
      latestOnClipPress.current?.();
      open(clip);
    },
    [open, latestOnClipPress],
  );

  return (
    <Animated.FlatList<ClipCard[]>
      {...scroll}
      data={rows}
      keyExtractor={([first], index) => first?.id ?? String(index)}
      renderItem={({ item }) => (
        <View style={styles.row}>
          {item.map((clip) => (
            <ClipCell key={clip.id} clip={clip} width={tileWidth} height={tileHeight} onOpen={onOpen} />
          ))}
        </View>
      )}
      ListHeaderComponent={header}
      ListEmptyComponent={placeholder}
      contentContainerStyle={[styles.content, scroll.contentContainerStyle]}
      initialNumToRender={CATEGORY_LIST_INITIAL_NUM_TO_RENDER}
      maxToRenderPerBatch={CATEGORY_LIST_MAX_TO_RENDER_PER_BATCH}
      windowSize={CATEGORY_LIST_WINDOW_SIZE}
      onLayout={({ nativeEvent }) => setMeasuredWidth(nativeEvent.layout.width)}
      onEndReached={loadMore}
      onEndReachedThreshold={1}
      onViewableItemsChanged={loadMoreAtLastRow}
      refreshControl={
        <PullToRefresh
          refreshing={list.refreshing}
          onRefresh={list.onRefresh}
          progressViewOffset={scroll.progressViewOffset}
        />
      }
      testID={testID}
    />
  );
}

const styles = StyleSheet.create({
  content: { flexGrow: 1 },
  row: { flexDirection: 'row', gap: CLIPS_GRID_GAP, marginBottom: CLIPS_GRID_GAP },
});
