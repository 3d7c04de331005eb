import type { VodeDerAction } from './resolved-store';

// Offsets are logical: a positive one uncovers the leading side, in both reading directions.

export const VODEDER_ACTION_WIDTH = 76;
const TRAILING_ACTIONS_WIDTH = VODEDER_ACTION_WIDTH;
/** How much of a side a swipe must uncover for the side to stay open. */
const OPEN_RATIO = 0.5;
const FULL_SWIPE_FRACTION = 0.5;

export type SwipeSide = 'none' | 'leading' | 'trailing';

export interface SwipeRow {
  side: SwipeSide;
  /** The row's width; 0 before the first layout. */
  width: number;
  /** True if the leading side has a second slot. */
  hasMore: boolean;
}

const leadingWidthOf = ({ hasMore }: SwipeRow) => VODEDER_ACTION_WIDTH * (hasMore ? 2 : 1);

export function restOffset(row: SwipeRow): number {
  if (row.side === 'none') return 0;
  return row.side === 'leading' ? leadingWidthOf(row) : -TRAILING_ACTIONS_WIDTH;
}

export function dragOffset(row: SwipeRow, travel: number): number {
  const highest = row.width || leadingWidthOf(row);
  const lowest = -(row.width || TRAILING_ACTIONS_WIDTH);
  return Math.min(highest, Math.max(lowest, restOffset(row) + travel));
}

const fullSwipeThreshold = (rowWidth: number, sideWidth: number): number =>
  Math.min(rowWidth, Math.max(rowWidth * FULL_SWIPE_FRACTION, sideWidth + VODEDER_ACTION_WIDTH * OPEN_RATIO));

/** Where a released row settles, and what a full swipe decides. */
export function releaseSwipe(row: SwipeRow, travel: number): { side: SwipeSide; action?: VodeDerAction } {
  const offset = restOffset(row) + travel;
  const distance = Math.abs(offset);
  const side = offset > 0 ? 'leading' : 'trailing';
  const sideWidth = side === 'leading' ? leadingWidthOf(row) : TRAILING_ACTIONS_WIDTH;
  if (row.side === 'none' && row.width > 0 && distance >= fullSwipeThreshold(row.width, sideWidth)) {
    return { side: 'none', action: side === 'leading' ? 'allow' : 'deny' };
  }
  // Dragging an open row past its middle closes it, rather than opening the other side.
  const mayOpen = row.side === 'none' || row.side === side;
  return { side: mayOpen && distance >= sideWidth * OPEN_RATIO ? side : 'none' };
}
