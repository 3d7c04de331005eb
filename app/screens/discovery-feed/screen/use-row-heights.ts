/*
 * Gives each row of the live list a height and the size of its video box. A row's container may
 * compute the height from the layout, and other rows rely on what the list reports through
 * `onRowMeasured`. `heights` joins both sources for the current rows, with an estimate until a
 * report comes in.
 */
import { useCallback, useContext, useMemo, useState } from 'react';
import type { CardLayout } from '../card-kit';
import { getContainer } from '../containers';
import { DualFormatArmContext } from '../context';
import {
  createKeyExtractor,
  ESTIMATED_ROW_HEIGHT,
  type FeedListItem,
  isEndOfContentRow,
  type RowHeights,
} from '../list';
import { useShownRecapCards } from '../store';

/** The heights of the live list's rows: computed where a kind can, else as the list measures them. */
export function useRowHeights(rows: readonly FeedListItem[], layout: CardLayout) {
  const arm = useContext(DualFormatArmContext);
  const recapCount = useShownRecapCards().length;
  const [measured, setMeasured] = useState<ReadonlyMap<string, number>>(() => new Map());

  const rowHeightOf = useCallback(
    (row: FeedListItem): number | undefined => {
      if (isEndOfContentRow(row) || !row.node) return undefined;
      return getContainer(row.node)?.rowHeight?.(row as never, layout, arm, recapCount);
    },
    [layout, arm, recapCount],
  );

  const onRowMeasured = useCallback(
    (row: FeedListItem, key: string, height: number) => {
      // A computed height wins in `heights`, so storing a measurement for such a row would only
      // cause a needless render.
      if (rowHeightOf(row) !== undefined) return;
      // Returning the same map for an unchanged height lets React skip the update, so repeated
      // reports don't rebuild `heights`.
      setMeasured((before) => (before.get(key) === height ? before : new Map(before).set(key, height)));
    },
    [rowHeightOf],
  );

  const heights = useMemo<RowHeights[]>(() => {
    // These keys must equal the ones passed to `onRowMeasured`, or the lookup misses and the row
    // stays at the estimate.
    const keyOf = createKeyExtractor(rows);
    const { mediaWidth: cardWidth, viewportHeight } = layout;
    return rows.map((row, index) => {
      const node = isEndOfContentRow(row) ? null : row.node;
      const container = getContainer(node);
      const height = rowHeightOf(row) ?? measured.get(keyOf(row, index)) ?? ESTIMATED_ROW_HEIGHT;
      const box = { cardWidth, viewportHeight, dualFormatArm: arm, measuredHeight: height };
      return { row: height, video: node && container ? container.focusBox({ node, ...box }) : 0 };
    });
  }, [rows, layout, arm, rowHeightOf, measured]);

  return { rowHeightOf, onRowMeasured, heights };
}
