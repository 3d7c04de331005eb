import type { ActiveCardStore } from '../focus';
import { pagedSnapTargetOffset } from './rows';
import { createScrollRelay, type ScrollTarget } from './scroll-relay';

interface PagedList extends ScrollTarget {
  activeCard: ActiveCardStore;
  /** Moves the list with animation. */
  snapTo(offset: number): void;
  /** Called while the viewer is near the end of the list, as one always is in an empty list. */
  onNearEnd(): void;
}

/** Rows left below the active one when the next page is asked for. */
const LOAD_AHEAD = 4;

/** The scroll logic of a list that shows one row at a time. */
export function createPagedScroll(list: PagedList) {
  let rowCount = 0;
  let pageHeight = 0;
  const relay = createScrollRelay(list, () => {
    // Past the last row the footer is in view, and may rest there.
    const isOnPage = pageHeight > 0 && relay.offset() <= (rowCount - 1) * pageHeight;
    const target = isOnPage ? pagedSnapTargetOffset(relay.offset(), pageHeight) : null;
    if (target === null) list.chrome.onScrollEnd();
    else list.snapTo(target);
  });

  function checkEnd(): void {
    if (!list.isActive() || pageHeight <= 0) return;
    if (list.activeCard.getState().activeIndex >= rowCount - LOAD_AHEAD) list.onNearEnd();
  }

  return {
    /** Call after the rows or the list's size changed. Shows the active row. */
    measure(count: number, height: number): void {
      const { activeIndex } = list.activeCard.getState();
      // A swipe in progress goes on, as long as the active row stays where it is.
      const staysPut = height === pageHeight && Math.round(relay.offset() / height) === activeIndex;
      const isResized = pageHeight > 0 && height !== pageHeight;
      rowCount = count;
      pageHeight = height;
      relay.place(staysPut ? relay.offset() : activeIndex * height, isResized);
      // An iPhone's list that rests on the footer stays there, between two pages, when the next page of rows arrives.
      if (pagedSnapTargetOffset(relay.offset(), height) !== null) relay.checkRest();
      checkEnd();
    },
    onScroll(offset: number): void {
      if (!relay.onScroll(offset) || pageHeight <= 0 || rowCount === 0) return;
      const index = Math.min(Math.max(Math.round(offset / pageHeight), 0), rowCount - 1);
      const { activeIndex, setActiveIndex } = list.activeCard.getState();
      if (index !== activeIndex) setActiveIndex(index);
      checkEnd();
    },
    jumpTo(index: number): void {
      list.activeCard.getState().setActiveIndex(index);
      relay.place(index * pageHeight);
    },
    onMoveBegin: relay.onMoveBegin,
    onMoveEnd: relay.onMoveEnd,
    onContentSizeChange: relay.onContentSizeChange,
    stop: relay.stop,

    /** Loads more if the viewer is near the end. */
    checkEnd,
  };
}
