export {
  A11Y_JUMP_DISARM_MS,
  CHIPS_SETTLE_VETO_MS,
  FREE_SCROLL_DRAW_AHEAD,
  PAGED_DRAW_AHEAD,
  ESTIMATED_ROW_HEIGHT,
} from './constants';
export { type FeedListBundle, type FeedListRef, FeedListView } from './feed-list-view';
export { FeedRow } from './feed-row';
export { createFreeScroll, type RowHeights } from './free-scroll';
export { FeedListFooter } from './paging-footer';
export {
  createKeyExtractor,
  type FeedListItem,
  isEndOfContentRow,
  pagedSnapTargetOffset,
  rowIdAtIndex,
} from './rows';
export { type Anchor, followRows } from './follow-rows';
export { createPagedScroll } from './paged-scroll';
export type { ScrollTarget } from './scroll-relay';
export { createViewableRows } from './viewable-rows';
