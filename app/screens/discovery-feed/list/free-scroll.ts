import { clock } from '#app/platform';
import {
  type ActiveCardStore,
  type FocusGeometry,
  type PlayerMountSpeedGate,
  type RowsInView,
  resolveActiveCardByFocusLine,
} from '../focus';
import { A11Y_JUMP_DISARM_MS } from './constants';
import type { Anchor } from './follow-rows';
import { createScrollRelay, type ScrollTarget } from './scroll-relay';

/** The height of a whole row, and of its video: 0 for a row that never plays. */
export interface RowHeights {
  row: number;
  video: number;
}

interface ListSize {
  viewportHeight: number;
  headerHeight: number;
  /** How much of the viewport's top is covered. */
  chromeBottom: number;
}

export interface FreeScrollList extends ScrollTarget {
  activeCard: ActiveCardStore;
  gate: PlayerMountSpeedGate;
  rowsInView: RowsInView;
  holdFocus(geometry: FocusGeometry): boolean;
  /** Called with the visible rows as soon as they change. */
  onViewableRows(first: number, last: number): void;
  /** Called with the visible rows once scrolling has slowed enough to see them. */
  onVisibleRows(first: number, last: number): void;
  /** Called while the viewer is near the end of the list, as one always is in an empty list. */
  onNearEnd(): void;
}

/** How near the end of the list the next page is requested, in heights of the viewport. */
const LOAD_AHEAD = 3;

/**
 * The scroll logic of a free-scrolling list. Hot path: it mutates one set of numbers in place, and updates
 * React only when the active card changes.
 */
export function createFreeScroll(list: FreeScrollList) {
  const rowOffsets: number[] = [];
  const videoHeights: number[] = [];
  const geometry = {
    rowOffsets,
    videoHeights,
    scrollY: 0,
    viewportHeight: 0,
    visibleTopInset: 0,
    currentIndex: -1,
  };
  let contentHeight = 0;
  let firstVisible = -1;
  let lastVisible = -1;
  let hasUnseenRows = false;
  let hasMovedHidden = false;
  let heldUntil = 0;
  let jumpOffset = Number.NEGATIVE_INFINITY;
  const relay = createScrollRelay(list, () => {
    // The viewer may have scrolled on right after a jump, while the card stayed active.
    heldUntil = 0;
    if (list.isActive() && Math.abs(geometry.scrollY - jumpOffset) > 1) focus();
    list.chrome.onScrollEnd();
    list.gate.reopen();
  });

  function focus(): void {
    if (rowOffsets.length === 0 || geometry.viewportHeight <= 0 || clock().now() < heldUntil) return;
    const { activeIndex, setActiveIndex } = list.activeCard.getState();
    if (list.holdFocus(geometry)) return;
    geometry.currentIndex = activeIndex;
    // At the top of the list the focus line lies below the first card, which would never become active again.
    const firstCentre = (rowOffsets[0] ?? 0) + (videoHeights[0] ?? 0) / 2;
    const isAtTop = !!videoHeights[0] && geometry.scrollY + geometry.visibleTopInset < firstCentre;
    const next = isAtTop ? 0 : resolveActiveCardByFocusLine(geometry);
    if (next >= 0 && next !== activeIndex) setActiveIndex(next);
  }

  /** Updates the range of visible rows. It searches from the previous ones, which are always near. */
  function findVisibleRows(): void {
    if (rowOffsets.length === 0) return;
    const top = geometry.scrollY;
    const bottom = top + geometry.viewportHeight;
    let first = Math.min(Math.max(firstVisible, 0), rowOffsets.length - 1);
    while (first > 0 && (rowOffsets[first] ?? 0) > top) first--;
    while (first < rowOffsets.length - 1 && (rowOffsets[first + 1] ?? 0) <= top) first++;
    let last = first;
    while (last < rowOffsets.length - 1 && (rowOffsets[last + 1] ?? 0) < bottom) last++;
    list.rowsInView.update(geometry, first, last);
    if (first === firstVisible && last === lastVisible) return;
    firstVisible = first;
    lastVisible = last;
    hasUnseenRows = true;
    list.onViewableRows(first, last);
  }

  function tellVisibleRows(): void {
    if (!hasUnseenRows || rowOffsets.length === 0) return;
    hasUnseenRows = false;
    list.onVisibleRows(firstVisible, lastVisible);
  }

  function checkEnd(): void {
    const { scrollY, viewportHeight } = geometry;
    if (!list.isActive() || viewportHeight <= 0) return;
    if (scrollY + viewportHeight * (1 + LOAD_AHEAD) >= contentHeight) list.onNearEnd();
  }

  function place(offset: number, isResized?: boolean): void {
    geometry.scrollY = offset;
    relay.place(offset, isResized);
  }

  /** Brings a row to the top, just below the chrome. The first one stays below the header if it shows there. */
  function showRow(index: number): void {
    const end = Math.max(0, contentHeight - geometry.viewportHeight);
    const isBelowHeader =
      index === 0 &&
      (relay.offset() <= 0 || (rowOffsets[0] ?? 0) + (videoHeights[0] ?? 0) <= geometry.viewportHeight);
    place(isBelowHeader ? 0 : Math.min((rowOffsets[index] ?? end) - geometry.visibleTopInset, end));
    findVisibleRows();
    tellVisibleRows();
  }

  return {
    /** Subscribes to the speed gate, to report visible rows once a fling has slowed. */
    connect(): () => void {
      const unsubscribe = list.activeCard.subscribe(({ mountEligible }, before) => {
        if (mountEligible && !before.mountEligible) tellVisibleRows();
      });
      return () => {
        unsubscribe();
        relay.stop();
      };
    },

    /** Call after the rows, their heights or the list's size changed. The anchor stays where it is on screen. */
    measure(rows: readonly RowHeights[], size: ListSize, anchor: Anchor): void {
      const { viewportHeight, headerHeight, chromeBottom } = size;
      const isResized = geometry.viewportHeight > 0 && viewportHeight !== geometry.viewportHeight;
      const anchorTop = anchor === 'top' ? undefined : rowOffsets[anchor.from];
      contentHeight = headerHeight;
      rowOffsets.length = videoHeights.length = rows.length;
      rows.forEach(({ row, video }, index) => {
        rowOffsets[index] = contentHeight;
        videoHeights[index] = video;
        contentHeight += row;
      });
      geometry.viewportHeight = viewportHeight;
      geometry.visibleTopInset = chromeBottom;

      // At the very top, a header that arrives pushes the rows down and comes into view. New rows above don't.
      const isAtTop = relay.offset() <= 0 && anchor !== 'top' && anchor.from === anchor.to;
      if (anchor === 'top' || anchorTop === undefined || isAtTop) place(0);
      else {
        const shift = (rowOffsets[anchor.to] ?? 0) - anchorTop;
        place(Math.max(0, relay.offset() + shift), isResized);
        // The card that the viewer has jumped to moves along. Else the end of that scroll would make another card active.
        jumpOffset += shift;
      }

      firstVisible = lastVisible = -1;
      if (viewportHeight <= 0) return;
      findVisibleRows();
      tellVisibleRows();
      checkEnd();
    },

    onScroll(offset: number, eventTime?: number): void {
      if (!relay.onScroll(offset)) {
        hasMovedHidden ||= !list.isActive();
        return;
      }
      geometry.scrollY = offset;
      focus();
      list.gate.onScrollFrame(offset, eventTime);
      findVisibleRows();
      if (hasUnseenRows && list.activeCard.getState().mountEligible) tellVisibleRows();
      checkEnd();
    },

    onScrollBeginDrag(): void {
      list.gate.onGestureStart();
      relay.onMoveBegin();
    },
    onScrollEndDrag(): void {
      list.gate.reopenIfAtRest();
      relay.onMoveEnd();
    },
    onMomentumScrollBegin: relay.onMoveBegin,
    onMomentumScrollEnd: relay.onMoveEnd,
    onContentSizeChange: relay.onContentSizeChange,

    /** Call once a list that is shown again has been measured: a fling goes on after the viewer has left its tab. */
    onShown(): void {
      if (hasMovedHidden) focus();
      hasMovedHidden = false;
    },

    /** Jumps to a card and keeps it active while the list scrolls there. */
    jumpTo(index: number): void {
      heldUntil = clock().now() + A11Y_JUMP_DISARM_MS;
      list.activeCard.getState().setActiveIndex(index);
      showRow(index);
      jumpOffset = geometry.scrollY;
    },

    /** Loads more if the viewer is near the end. */
    checkEnd,
  };
}
