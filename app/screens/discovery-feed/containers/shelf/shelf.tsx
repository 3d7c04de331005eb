import { memo, useDeferredValue, useMemo } from 'react';
import { View } from 'react-native';
import { useStore } from 'zustand';
import { useOpenedOnce } from '#app/components';
import { fsStyles, useCardLayout } from '../../card-kit';
import { type FeedContainerProps, useFeedVisible } from '../../context/feed-context';
import {
  useActiveCardStoreApi,
  useFeedAutoplayDisabled,
  useFeedRowRole,
  useFirstMountLatch,
} from '../../focus';
import type { FeedNodeOf } from '../../model';
import { useShelfCellFocus, useShelfCellImpressions } from './cell-focus';
import { CellRow } from './cell-row';
import { type CellProps, FeedClipPreviewCell, FeedStreamPreviewCell } from './cells';
import { cellsInRow, type ShelfItem, shelfCellSize, shelfItems } from './metrics';
import { ShelfHeader } from './shelf-header';
import { type ShelfCells, useShelfCells } from './use-shelf-cells';

type ShelfProps = FeedContainerProps<FeedNodeOf<'FeedShelf'>>;

interface ShelfCellProps extends Pick<ShelfProps, 'container'>, Pick<CellProps, 'size'> {
  item: ShelfItem;
  position: number;
  isPlaying: boolean;
  cells: ShelfCells;
}

/** Memoised, so that a move of the focus re-renders only the two cells that it concerns. */
const ShelfCell = memo(function ShelfCell({
  item,
  position,
  isPlaying,
  cells,
  container,
  size,
}: ShelfCellProps) {
  const { edge, index } = container;
  const cell: CellProps = {
    size,
    playing: isPlaying
      ? {
          rowId: edge.id,
          index,
          attribution: cells.getAttribution(position),
        }
      : undefined,
    // The first cell's poster stands for the shelf's.
    waitingRowId: position === 0 ? edge.id : undefined,
    onPress: () => cells.onCellPress(position),
  };
  if (item.__typename === 'FeedClip')
    return item.content && <FeedClipPreviewCell {...cell} clip={item.content} />;
  return item.content && <FeedStreamPreviewCell {...cell} stream={item.content} />;
});

/**
 * Whether the cells beyond the row's end are mounted too. They follow the visible ones in a transition, once the
 * feed's scrolling has slowed: a fling would spend a long task on a whole shelf.
 */
function useIsWhole(): boolean {
  const hasSlowed = useOpenedOnce(useStore(useActiveCardStoreApi(), ({ mountEligible }) => mountEligible));
  return useDeferredValue(hasSlowed, false);
}

function ShelfBody({ node, container }: ShelfProps) {
  const layout = useCardLayout();
  const items = useMemo(() => shelfItems(node), [node]);
  const size = useMemo(() => shelfCellSize(node, layout), [node, layout]);
  const cells = useShelfCells(items, container);

  // A shelf that a fling passes neither plays nor counts as seen.
  const { active, mountEligible } = useFeedRowRole(container.index, container.feedTab);
  const isReached = useFirstMountLatch(active, active, mountEligible);
  const { focusedIndex, visibleIndices, ...scrolling } = useShelfCellFocus({
    active: useFeedVisible() && isReached,
    itemCount: items.length,
    cardWidth: size.width,
  });
  useShelfCellImpressions({ visibleIndices, onCellEntered: cells.onCellEntered });
  const mayPlay = !useFeedAutoplayDisabled();
  const mounted = useIsWhole() ? items : items.slice(0, cellsInRow(size.width, layout));

  return (
    <CellRow cellWidth={size.width} {...scrolling}>
      {mounted.map((item, position) => (
        <ShelfCell
          key={`${item.__typename}:${item.content?.id}`}
          item={item}
          position={position}
          isPlaying={mayPlay && position === focusedIndex}
          cells={cells}
          container={container}
          size={size}
        />
      ))}
    </CellRow>
  );
}

/** A row of clips or live channels under a heading. While it is the active card, its cells play in turn. */
export const FeedShelfContainer = (props: ShelfProps) => (
  <View testID="feed-shelf">
    <ShelfHeader {...props} />
    <ShelfBody {...props} />
    <View style={fsStyles.separatorRow}>
      <View style={fsStyles.separator} />
    </View>
  </View>
);
