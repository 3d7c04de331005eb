import type { ReactElement } from 'react';
import { FlatList, StyleSheet } from 'react-native';
import { spacing } from '#app/components';
import { noop } from '#app/platform';
import { createLoadMoreBackstop, MOD_LOGS_LOAD_MORE_THRESHOLD } from './paging';

const styles = StyleSheet.create({
  list: { flex: 1 },
  // The list is inverted: its end is the top, where a short list should start.
  content: { flexGrow: 1, justifyContent: 'flex-end', paddingVertical: spacing.s0100 },
});

/** The frame of a row in any of the tabs. */
export const rowStyles = StyleSheet.create({ row: { paddingVertical: spacing.s0050 } });

/** Keeps what is being read in place when rows are added, except at the newest end. */
const KEEP_POSITION = { minIndexForVisible: 0, autoscrollToTopThreshold: 40 };

interface LogListProps<Item> {
  /** The rows, newest first. The newest renders at the bottom, as in chat. */
  items: readonly Item[];
  keyOf(item: Item): string;
  renderRow(item: Item): ReactElement | null;
  hasMore?: boolean;
  loadMore?(): void;
  testID: string;
}

export function LogList<Item>({
  items,
  keyOf,
  renderRow,
  hasMore = false,
  loadMore = noop,
  testID,
}: LogListProps<Item>) {
  return (
    <FlatList
      inverted
      data={items}
      keyExtractor={keyOf}
      renderItem={({ item }) => renderRow(item)}
      initialNumToRender={20}
      maintainVisibleContentPosition={KEEP_POSITION}
      onEndReached={loadMore}
      onEndReachedThreshold={MOD_LOGS_LOAD_MORE_THRESHOLD}
      onScroll={createLoadMoreBackstop(hasMore, loadMore)}
      scrollEventThrottle={50}
      keyboardShouldPersistTaps="handled"
      nestedScrollEnabled
      style={styles.list}
      contentContainerStyle={styles.content}
      testID={testID}
    />
  );
}
