import { clock, type TimerHandle } from '#app/platform';
import type { PlayerMountSpeedGate } from '../focus';
import { type ActiveCardStore, type FocusGeometry, resolveActiveCardByFocusLine } from '../focus';
import { A11Y_JUMP_DISARM_MS, CHIPS_SETTLE_VETO_MS } from './constants';

export interface FreeScrollList {
  activeCard: ActiveCardStore;
  gate: PlayerMountSpeedGate;
  holdFocus(geometry: FocusGeometry): boolean;
  /** Height of a whole row, and of its video. */
  rowHeightAt(index: number): number;
  videoHeightAt(index: number): number;
  /** Called with the visible rows once scrolling has slowed enough to see them. */
  onVisibleRows(first: number, last: number): void;
  /** The viewer comes near the end of the list. */
  onNearEnd(): void;
}

/** Distance from the end, in heights of the list, at which the next page is asked for. */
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
  let settleTimer: TimerHandle | null = null;
  let heldUntil = 0;

  function focus(): void {
    if (rowOffsets.length === 0 || geometry.viewportHeight <= 0 || clock().now() < heldUntil) return;
    const { activeIndex, setActiveIndex } = list.activeCard.getState();
    if (list.holdFocus(geometry)) return;
    geometry.currentIndex = activeIndex;
    // At the top of the list the line lies below the first card, which could never play again.
    const isAtTop = geometry.scrollY < (videoHeights[0] ?? 0) / 2;
    const next = isAtTop ? 0 : resolveActiveCardByFocusLine(geometry);
    if (next >= 0 && next !== activeIndex) setActiveIndex(next);
  }

  /** Search from the previously visible rows, which are always near. */
  function findVisibleRows(): void {
    const top = geometry.scrollY;
    const bottom = top + geometry.viewportHeight;
    let first = Math.min(Math.max(firstVisible, 0), rowOffsets.length - 1);
    while (first > 0 && (rowOffsets[first] ?? 0) > top) first--;
    while (first < rowOffsets.length - 1 && (rowOffsets[first + 1] ?? 0) <= top) first++;
    let last = first;
    while (last < rowOffsets.length - 1 && (rowOffsets[last + 1] ?? 0) < bottom) last++;
    if (first === firstVisible && last === lastVisible) return;
    firstVisible = first;
    lastVisible = last;
    hasUnseenRows = true;
  }

  function tellVisibleRows(): void {
    if (!hasUnseenRows || rowOffsets.length === 0) return;
    hasUnseenRows = false;
    list.onVisibleRows(firstVisible, lastVisible);
  }

  function checkEnd(): void {
    const { scrollY, viewportHeight } = geometry;
    if (viewportHeight > 0 && scrollY + viewportHeight * (1 + LOAD_AHEAD) >= contentHeight) list.onNearEnd();
  }

  function stopSettling(): void {
    if (settleTimer !== null) clock().clearTimeout(settleTimer);
    settleTimer = null;
  }

  return {
    /** Subscribes to the speed gate, to report visible rows once a fling has slowed. */
    connect(): () => void {
      const unsubscribe = list.activeCard.subscribe(({ mountEligible }, before) => {
        if (mountEligible && !before.mountEligible) tellVisibleRows();
      });
      return () => {
        unsubscribe();
        stopSettling();
      };
    },

    /** Call after the rows, their heights or the list's size changed. */
    measure(rowCount: number, viewportHeight: number, headerHeight = 0): void {
      let offset = headerHeight;
      for (let index = 0; index < rowCount; index++) {
        rowOffsets[index] = offset;
        videoHeights[index] = list.videoHeightAt(index);
        offset += list.rowHeightAt(index);
      }
      rowOffsets.length = rowCount;
      videoHeights.length = rowCount;
      contentHeight = offset;
      geometry.viewportHeight = viewportHeight;
      firstVisible = lastVisible = -1;
      if (rowCount === 0 || viewportHeight <= 0) return;
      findVisibleRows();
      tellVisibleRows();
      checkEnd();
    },

    onScroll(offset: number, eventTime?: number): void {
      geometry.scrollY = offset;
      focus();
      list.gate.onScrollFrame(offset, eventTime);
      findVisibleRows();
      if (hasUnseenRows && list.activeCard.getState().mountEligible) tellVisibleRows();
      checkEnd();
    },

    onScrollBeginDrag: (): void => list.gate.onGestureStart(),
    onScrollEndDrag(): void {
      list.gate.reopenIfAtRest();
      stopSettling();
      settleTimer = clock().setTimeout(list.gate.reopen, CHIPS_SETTLE_VETO_MS);
    },

    /** Jumps to a card and keeps it active while the list scrolls there. */
    jumpTo(index: number): void {
      heldUntil = clock().now() + A11Y_JUMP_DISARM_MS;
      list.activeCard.getState().setActiveIndex(index);
    },

    /** Loads more if the viewer is near the end. */
    checkEnd,
    offsetOf: (index: number): number => rowOffsets[index] ?? 0,
  };
}
