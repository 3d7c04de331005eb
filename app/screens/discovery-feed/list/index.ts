export {
  A11Y_JUMP_DISARM_MS,
  CHIPS_SETTLE_VETO_MS,
  FREE_SCROLL_DRAW_AHEAD,
  PAGED_DRAW_AHEAD,
  PAGED_SNAP_IDLE_MS,
} from './constants';
export { type FeedListBundle, type FeedListRef, FeedListView } from './feed-list-view';
export { FeedRow } from './feed-row';
export { createFreeScroll } from './free-scroll';
export { FeedListFooter } from './paging-footer';
export {
  createKeyExtractor,
  type FeedListItem,
  isEndOfContentRow,
  pagedSnapTargetOffset,
  rowIdAtIndex,
} from './rows';
