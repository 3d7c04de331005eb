export {
  CHIPS_SETTLE_VETO_MS,
  ESTIMATED_ROW_HEIGHT,
  FREE_SCROLL_DRAW_AHEAD,
  PAGED_DRAW_AHEAD,
} from './constants';
export { type FeedListBundle, type FeedListRef, FeedListView } from './feed-list-view';
export { FeedRow } from './feed-row';
export { useIsFeedDebugged } from './feed-row-debug';
export { type Anchor, followRows } from './follow-rows';
export { createFreeScroll, type RowHeights } from './free-scroll';
export { createPagedScroll } from './paged-scroll';
export { FeedListFooter } from './paging-footer';
export {
  createKeyExtractor,
  type FeedListItem,
  isEndOfContentRow,
  pagedSnapTargetOffset,
  rowIdAtIndex,
} from './rows';
export type { ScrollTarget } from './scroll-relay';
export { touchMoveProps } from './touch-moves';
