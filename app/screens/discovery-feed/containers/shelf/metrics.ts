import type { CardLayout } from '../../card-kit';
import type { FeedNodeOf } from '../../model';

export const SHELF_DEFAULT_GAP = 8;
export const SHELF_DEFAULT_LEADING_INSET = 10;
export const HEADER_TOP = 8;
export const HEADER_GAP = 12;
/** The separator below the cells, with its margins. */
const FOOT_HEIGHT = 42;
/** The heading's line height at normal text size. */
const HEADING_LINE = 30;

const CELL_SIZES = {
  FeedClip: { width: 175, height: 262 },
  FeedStream: { width: 362, height: 253 },
};

type ShelfNode = FeedNodeOf<'FeedShelf'>;
export type ShelfItem = FeedNodeOf<keyof typeof CELL_SIZES>;

/** The items that have a cell. */
export const shelfItems = ({ items }: ShelfNode): ShelfItem[] =>
  (items ?? []).filter(
    (item): item is ShelfItem => item.__typename in CELL_SIZES && (item as ShelfItem).content != null,
  );

/**
 * The size of a shelf's cells. The first item's kind decides for all, because focus counts in equal steps. A cell
 * never exceeds a small list: only a whole cell can play, and its title is at the bottom.
 */
export function shelfCellSize(node: ShelfNode, layout: CardLayout) {
  const { width, height } = CELL_SIZES[shelfItems(node)[0]?.__typename ?? 'FeedClip'];
  return {
    width: Math.min(width, Math.floor(layout.listWidth) - 2 * SHELF_DEFAULT_LEADING_INSET),
    height: Math.min(
      height,
      Math.floor(layout.viewportHeight) - shelfHeaderHeight(layout) - SHELF_DEFAULT_GAP,
    ),
  };
}

/** How many cells show, some of them in part, before the row is scrolled. */
export const cellsInRow = (cellWidth: number, { listWidth }: CardLayout): number =>
  Math.ceil((listWidth - SHELF_DEFAULT_LEADING_INSET) / (cellWidth + SHELF_DEFAULT_GAP));

export const shelfHeaderHeight = ({ textScale }: CardLayout): number =>
  Math.ceil(HEADER_TOP + HEADING_LINE * textScale + HEADER_GAP);

export const shelfRowHeight = (node: ShelfNode, layout: CardLayout): number =>
  shelfHeaderHeight(layout) + shelfCellSize(node, layout).height + FOOT_HEIGHT;
