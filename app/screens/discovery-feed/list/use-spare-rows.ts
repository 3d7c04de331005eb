import { type ReactElement, useCallback, useMemo } from 'react';
import type { FeedListItem } from './rows';

/** How many row containers to create. At most five viewports of cards are mounted, which is fewer than this. */
const POOL_SIZE = 20;

const SPARE = Symbol('spare row');

export interface FeedRows {
  data: readonly FeedListItem[];
  keyExtractor(row: FeedListItem, index: number): string;
  renderItem(info: { item: FeedListItem; index: number }): ReactElement | null;
  /** Undefined for rows that must be measured. */
  rowHeightOf(row: FeedListItem, index: number): number | undefined;
  onRowMeasured?(row: FeedListItem, key: string, height: number): void;
}

type Row = FeedListItem | typeof SPARE;

/**
 * The list's row props, with a short feed padded by empty rows of no height. The list sizes its pool of row
 * containers once, at most to the length of its first data, so each later page would have to grow the pool.
 *
 * At most half of the rows are empty. The list divides its height by the average height of its rows, and creates that
 * many containers: with few real rows that would be hundreds, and without any it would never end.
 */
export function useSpareRows({ data, keyExtractor, renderItem, rowHeightOf, onRowMeasured }: FeedRows) {
  return {
    data: useMemo<readonly Row[]>(() => {
      const spareCount = Math.min(data.length, POOL_SIZE - data.length);
      return spareCount > 0 ? [...data, ...Array(spareCount).fill(SPARE)] : data;
    }, [data]),
    keyExtractor: useCallback(
      (row: Row, index: number) => (row === SPARE ? `spare-${index}` : keyExtractor(row, index)),
      [keyExtractor],
    ),
    renderItem: useCallback(
      ({ item, index }: { item: Row; index: number }) =>
        item === SPARE ? null : renderItem({ item, index }),
      [renderItem],
    ),
    getFixedItemSize: useCallback(
      (row: Row, index: number) => (row === SPARE ? 0 : rowHeightOf(row, index)),
      [rowHeightOf],
    ),
    onItemSizeChanged: useCallback(
      ({ itemData, itemKey, size }: { itemData: Row; itemKey: string; size: number }) => {
        if (itemData !== SPARE) onRowMeasured?.(itemData, itemKey, size);
      },
      [onRowMeasured],
    ),
  };
}
