import { Platform } from 'react-native';
import { whenLaidOut } from '#app/components';
import { clock, type TimerHandle } from '#app/platform';
import { CHIPS_SETTLE_VETO_MS, RESIZE_MS } from './constants';

/** What lies over a list and follows its scrolling: the stories shelf and the chips. */
export interface ListChrome {
  /** Returns the offset at which the list must stay, or null. */
  hold(offset: number): number | null;
  onScroll(offset: number, delta: number): void;
  /** Called when the app has moved the list, or shows it again. */
  onPlaced(offset: number): void;
  onScrollEnd(): void;
}

export interface ScrollTarget {
  chrome: ListChrome;
  /** Whether the list's tab is shown. */
  isActive(): boolean;
  /** Moves the list without animation. */
  scrollTo(offset: number): void;
}

/**
 * The part of scrolling that both kinds of list share: it keeps a pinned list in place, tells the chrome of
 * every move, and finds out when the list has come to rest. A browser reports neither drags nor momentum.
 */
export function createScrollRelay({ chrome, isActive, scrollTo }: ScrollTarget, onRest: () => void) {
  let offset = 0;
  let isMoving = false;
  let lastEventAt = 0;
  let timer: TimerHandle | null = null;
  /**
   * Where a list with resized rows belongs, until it gets there. A phone goes no further than the content reaches, which grows
   * only after the rows have rendered: the viewer would return from landscape to another card.
   */
  let awaited: number | null = null;
  let patience: TimerHandle | null = null;

  function stop(): void {
    if (timer !== null) clock().clearTimeout(timer);
    timer = null;
  }

  function awaitOffset(to: number): void {
    awaited = to;
    if (patience !== null) clock().clearTimeout(patience);
    // Near its end, the list may never get there. Whatever scrolled it without a finger would then go unnoticed.
    patience = clock().setTimeout(() => {
      awaited = null;
    }, RESIZE_MS);
  }

  /** Scroll events only push the time back: a new timer for each would cost more than the event. */
  function awaitRest(waitMs = CHIPS_SETTLE_VETO_MS): void {
    timer = clock().setTimeout(() => {
      timer = null;
      const left = CHIPS_SETTLE_VETO_MS - (clock().now() - lastEventAt);
      if (left > 0) awaitRest(left);
      else onRest();
    }, waitMs);
  }

  function checkRest(): void {
    if (!isMoving && timer === null) awaitRest();
  }

  return {
    offset: (): number => offset,
    /** Returns false when the list is pinned, hidden or on its way to its card, and the event must be ignored. */
    onScroll(to: number): boolean {
      if (awaited !== null && Math.abs(to - awaited) < 1) awaited = null;
      if (!isActive()) {
        offset = to;
        return false;
      }
      if (awaited !== null) return false;
      const held = chrome.hold(to);
      if (held !== null && Math.abs(to - held) >= 1) {
        scrollTo(held);
        return false;
      }
      // A pinned list counts as scrolled only when its pin was moved.
      if (held !== null && Math.abs(held - offset) < 1) return false;
      if (to !== offset) chrome.onScroll(to, to - offset);
      offset = to;
      lastEventAt = clock().now();
      checkRest();
      return true;
    },
    /** Call this when a list that lies still may have to move, because its content has changed. */
    checkRest,
    /** Call this when a drag or its momentum begins. */
    onMoveBegin(): void {
      isMoving = true;
      awaited = null;
      stop();
    },
    onMoveEnd(): void {
      isMoving = false;
      stop();
      awaitRest();
    },
    /** Puts the list at an offset, which the chrome doesn't take for scrolling. `isResized` says that its rows have new heights. */
    place(to: number, isResized = false): void {
      const isThere = to === offset;
      offset = to;
      chrome.onPlaced(to);
      if (isThere) return;
      if (awaited !== null || (isResized && Platform.OS !== 'web')) awaitOffset(to);
      scrollTo(to);
    },
    /** Call when the content's size has changed. */
    onContentSizeChange(): void {
      if (awaited !== null) whenLaidOut(() => awaited !== null && scrollTo(awaited));
    },
    stop,
  };
}
